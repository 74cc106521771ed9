using static Pell2.GearWords;

namespace MinigameClicker;

/// <summary>
/// Words for the names of companions' items, in addition to those of the party's gear. No names are generated from fixed seeds, so new words can be
/// inserted anywhere.
/// </summary>
static class ItemWords
{
    public static readonly string[] SwordNames = Words("""
        Shadowfang, Azurewrath, Assurance, ForgetMeNot, Red Obsidian, Abyssal Shard, Aetherius, Agatha, Alpha, Amnesia, Anduril,
        Apocalypse, Armageddon, Arondite, Ashrune, Betrayal, Betrayer, Blackest Heart, Blackout, Blade of a Thousand Cuts, Blade
        of the Grave, Blazefury, Blazeguard, Blight's Plight, Blind Justice, Blinkstrike, Bloodquench, Bloodweep, Broken
        Promise, Brutality, Cataclysm, Catastrophe, Celeste, Chaos, Cometfell, Convergence, Corruption, Darkheart, Darkness,
        Dawn, Dawn of Ruins, Dawnbreaker, Deathbringer, Deathraze, Decimation, Desolation, Despair, Destiny's Song, Devine,
        Devourer, Dirge, Divine Light, Doomblade, Doombringer, Draughtbane, Due Diligence, Early Retirement, Echo, Piece Maker,
        Eclipse, Endbringer, Epilogue, Espada, Eternal Harmony, Eternal Rest, Extinction, Faithkeeper, Fallen Champion, Fate,
        Final Achievement, Fleshrender, Florance, Frenzy, Fury, Ghost Reaver, Ghostwalker, Gladius, Glimmer, Godslayer,
        Grasscutter, Grieving Blade, Gutrender, Hatred's Bite, Heartseeker, Heartstriker, Hell's Scream, Hellfire, Hellreaver,
        Hollow Silence, Honor's Call, Hope's End, Infamy, Interrogator, Justice, Justifier, King's Defender, King's Legacy,
        Kinslayer, Klinge, Knight's Fall, Knightfall, Lament, Last Rites, Last Words, Lazarus, Life's Limit, Lifedrinker,
        Light's Bane, Lightbane, Lightbringer, Lightning, Limbo, Loyalty, Malice, Mangler, Massacre, Mercy, Misery's End, Morbid
        Doom, Morbid Will, Mournblade, Narcoleptic, Needle, Nethersbane, Night's Edge, Night's Fall, Nightbane, Nightcrackle,
        Nightfall, Nirvana, Oathbreaker, Oathkeeper, Oblivion, Omega, Orenmir, Peacekeeper, Perfect Storm, Persuasion, Prick,
        Purifier, Rage, Ragespike, Ragnarok, Reaper, Reaper's Toll, Reckoning, Reign of Misery, Remorse, Requiem, Requiem of the
        Lost, Retirement, Righteous Might, Rigormortis, Savagery, Scalpel, Scar, Seethe, Severance, Shadow Strike, Shadowsteel,
        Silence, Silencer, Silver Saber, Silverlight, Skullcrusher, Slice of Life, Soul Reaper, Soulblade, Soulrapier, Spada,
        Spike, Spineripper, Spiteblade, Stalker, Starshatterer, Sting, Stinger, Storm, Storm Breaker, Stormbringer, Stormcaller,
        Storm-Weaver, Striker, Sun Strike, Suspension, Swan Song, The Ambassador, The Black Blade, The End, The Facelifter, The
        Light, The Oculus, The Stake, The Untamed, The Unyielding, The Void, Thorn, Thunder, Toothpick, Tranquility, Treachery,
        Trinity, Tyrhung, Unending Tyranny, Unholy Might, Valkyrie, Vanquisher, Vengeance, Venom, Venomshank, Warmonger, Widow
        Maker, Willbreaker, Winterthorn, Wit's End, Witherbrand, Wolf, Worldbreaker, Worldslayer
        """);

    public static readonly string[] HammerNames = Words("""
        Abomination, Agatha, Agony, Allegiance, Alpha, Amnesia, Anduril, Apocalypse, Armageddon, Arondite, Ash, Ashes, Ashrune,
        Back Breaker, Battlestar, Betrayal, Betrayer, Blackout, Blazeguard, Blessing, Blind Justice, Bloodfury, Bloodmoon,
        Bloodquench, Bloodrage, Bloodspiller, Bloodweep, Bone Warden, Bonesnapper, Braindead, Broken Promise, Brutality,
        Brutalizer, Cataclysm, Catastrophe, Celeste, Chance, Chaos, Chasm, Chieftain, Comet, Cometfall, Concussion, Convergence,
        Corpsemaker, Corruption, Cosmos, Crash, Crimson, Crush, Cryptmaker, Cyclone, Darkness, Dawn, Dawnbreaker, Daytime,
        Deathbringer, Deathraze, Decimation, Demise, Desolation, Despair, Destiny, Destruction, Devastation, Devine, Devotion,
        Devourer, Disturbance, Divine Light, Dominance, Dominion, Doom, Doombringer, Dragonfist, Dragonmaw, Dragonstrike, Due
        Diligence, Early Retirement, Earthquake, Earthshaker, Earthshaper, Earthwarden, Echo, Eclipse, Emergency, End of Dreams,
        Endbringer, Enigma, Epilogue, Eternal Rest, Eternity, Eveningstar, Extermination, Extinction, Faithkeeper, Falcon,
        Falling Star, Fate, Finality, Frenzy, Frostwind, Fury, Fury's Gaze, Galaxy, Gatecrasher, Ghost Reaver, Ghostwalker,
        Glimmer, Godslayer, Grace, Guiding Star, Harbinger, Harmony, Harvester, Hatred, Heartcrusher, Hell's Scream, Hellfire,
        Homage, Honor's Call, Hope's End, Humongous, Hurricane, Icebreaker, Infamy, Infinity, Interrogator, Jackhammer, Jawbone,
        Justice, Justifier, King's Defender, King's Legacy, Kinslayer, Knight's Fall, Knight's Honor, Knightfall, Lament, Last
        Chance, Last Laugh, Last Rites, Last Word, Last Words, Lazarus, Legacy, Legionaire, Life's Limit, Light's Bane,
        Lightbane, Lightbringer, Lightning, Limbo, Lockjaw, Magma, Malice, Maneater, Massacre, Mercy, Midnight, Misery's End,
        Monsoon, Morningstar, Narcoleptic, Nethersbane, Night's Fall, Nightbane, Nightfall, Nightglow, Nightmare, Nighttime,
        Nirvana, Oathbreaker, Oathkeeper, Oblivion, Old Age, Omega, Orbit, Orenmir, Oxheart, Party Pooper, Patience,
        Peacekeeper, Peacemaker, Pendulum, Perfect Storm, Persuasion, Piece Maker, Piety, Pride, Prophecy, Punisher, Purifier,
        Rage, Ragnarok, Rapture, Reaper's Toll, Reckoning, Red Dwarf, Reign, Remorse, Requiem, Retirement, Righteous Might,
        Rigormortis, Rising Tide, Savagery, Scar, Scourgeborne, Second Chance, Seism, Seismic, Serenity, Severance, Shadowfury,
        Shadowmoon, Shatterskull, Shooting Star, Silence, Skullcrusher, Soul Breaker, Spinefall, Stalker, Stonefist, Storm,
        Storm Breaker, Storm-Weaver, Stormbringer, Stormcaller, Stormedge, Stormherald, Stormrider, Sucker Punch, Sundown,
        Supernova, Supremacy, Suspension, Swan Song, Tank, Tenderiser, Termination, The Ambassador, The Chancellor, The Chief,
        The End, The Light, The Minotaur, The Oculus, The Oracle, The Sundering, The Void, The Warden, Thunder, Trauma,
        Treachery, Tremor, Trinity, Twilight, Typhoon, Ubiquity, Undoing, Vacancy, Valkyrie, Vanquisher, Vengeance, Warbringer,
        Warmonger, Whirlwind, Wicked, Widow Maker, Willbreaker, Winter's Bite, Wit's End, Witherbrand, Wolf, Worldbreaker,
        Worldcarver, Worldslayer
        """);

    public static readonly string[] HammerAdjectives = Words("""
        Ancient, Antique, Apocalypse, Apocalyptic, Arcane, Arched, Atuned, Bandit's, Baneful, Banished, Barbarian, Barbaric,
        Battleworn, Blazefury, Blood Infused, Blood-Forged, Bloodcursed, Bloodied, Bloodlord's, Bloodsurge, Bloodvenom,
        Bonecarvin, Brutal, Brutality, Burnished, Cataclysm, Cataclysmic, Challenger, Challenger's, Champion, Champion's,
        Cold-Forged, Conqueror, Conqueror's, Corroded, Corrupted, Crazed, Crying, Cursed, Curved, Dancing, Dark, Darkness,
        Defender, Defender's, Defiled, Defiling, Deluded, Demonic, Deserted, Desire's, Desolation, Destiny's, Diabolical, Dire,
        Doom, Doom's, Dragon's, Dragonbreath, Eerie, Enchanted, Engraved, Enlightened, Eternal, Exiled, Extinction, Faith's,
        Faithful, Fancy, Fearful, Feral, Ferocious, Fierce, Fiery, Fire Infused, Fireguard, Firesoul, Firestorm, Flaming,
        Flimsy, Forsaken, Fortune's, Foul, Fragile, Frail, Frenzied, Frost, Frozen, Furious, Fusion, Ghastly, Ghost,
        Ghost-Forged, Ghostly, Gladiator, Gladiator's, Gleaming, Glinting, Greedy, Grieving, Grim, Guard's, Guardian's,
        Hailstorm, Harmonized, Hateful, Haunted, Heartless, Heinous, Hero, Hero's, Hollow, Holy, Honed, Honor's, Hope's,
        Hopeless, Howling, Hungering, Improved, Impure, Incarnated, Infused, Inherited, Isolated, Jade Infused, Judgement,
        Keeper's, Knightly, Knight's, Legionnaire's, Liar's, Lich, Lightning, Lonely, Loyal, Lustful, Lusting, Malevolent,
        Malicious, Malificent, Malignant, Massive, Mended, Mercenary, Military, Misfortune's, Misty, Moonlit, Mourning,
        Nightmare, Oathkeeper's, Ominous, Peacekeeper, Peacekeeper's, Phantom, Polished, Possessed, Pride's, Prideful, Primal,
        Prime, Primitive, Promised, Protector's, Proud, Pure, Putrid, Raging, Recruit's, Refined, Reforged, Reincarnated,
        Relentless, Remorseful, Renewed, Renovated, Replica, Restored, Retribution, Ritual, Roaring, Ruby Infused, Rune-Forged,
        Runed, Rusty, Savage, Sentinel, Shadow, Shamanic, Sharpened, Silent, Singed, Singing, Sinister, Skyfall, Smooth,
        Soldier's, Solitude's, Sorcerer's, Sorrow's, Soul, Soul Infused, Soul-Forged, Soulcursed, Soulless, Spectral,
        Spectral-Forged, Spiteful, Storm, Storm-Forged, Stormfury, Stormguard, Terror, Thirsting, Thirsty, Thunder,
        Thunder-Forged, Thunderfury, Thunderguard, Thundersoul, Thunderstorm, Timeworn, Tormented, Trainee's, Treachery's,
        Twilight, Twilight's, Twisted, Tyrannical, Undead, Unholy, Vanquisher, Vengeance, Vengeful, Venom, Vicious, Victor,
        Vile, Vindication, Vindicator, Vindictive, Void, Volcanic, Vowed, War, War-Forged, Warden's, Warlord's, Warp, Warped,
        Warrior, Warrior's, Whistling, Wicked, Wind's, Wind-Forged, Windsong, Woeful, Wrathful, Wretched, Yearning, Zealous
        """);

    public static readonly string[] HammerMaterials = Words("""
        Adamantite, Bone, Bronze, Bronzed, Ivory, Ebon, Glass, Golden, Iron, Ironbark, Mithril, Obsidian, Silver, Skeletal,
        Steel, Titanium
        """);

    /// <summary>Duplicates make a word more likely.</summary>
    public static readonly string[] HammerNouns = Words("""
        Mace, Bludgeon, Maul, Hammer, Mallet, Crusher, Battlehammer, Greathammer, Smasher, Warmace, Hammer, Mace, Scepter,
        Pummeler
        """);

    public static readonly string[] ArmourMaterials = Words("""
        Adamantite, Scaled, Bone, Bronze, Bronzed, Ivory, Ebon, Golden, Iron, Mithril, Obsidian, Silver, Skeletal, Steel, Mail,
        Chain, Chainmail, Titanium, Demon
        """);

    public static readonly string[] GloveNouns = Words("Gauntlets, Grips, Gloves, Handguards, Fists, Hands, Grasps, Warfists");

    public static readonly string[] PantNouns = Words("Legguards, Platelegs, Legplates, Greaves, Skirt, Leggings, Kilt");

    public static readonly string[] RingNouns = [.. TitleNouns, .. Words("Spaulders, Shoulders, Shoulderguards, Shoulderwraps, Mantle")];
}
