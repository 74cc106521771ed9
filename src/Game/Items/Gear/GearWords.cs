/*
 * Holds the word lists from which GearNames composes names. Words turns line breaks into spaces,
 * splits at commas only and trims the entries, so "Blood Infused" stays one entry and a phrase may
 * continue on the next line. A random draw selects an entry by position, so both the length and
 * the order of a list decide which name a seed gives. Static fields initialise in textual order,
 * and three lists are built from earlier ones, so their sources must stay above them. The arrays
 * are shared, and readonly protects only the reference, not the entries.
 */
namespace Pell2;

/// <summary>Words for the names of random gear. Never add, remove or reorder them: gear is generated again from saved seeds.</summary>
static class GearWords
{
    /// <summary>
    /// GenerateWeaponName draws one of these for either length of name, before a material or noun.
    /// The list is nearly alphabetical, but Oathkeeper's follows Atuned, and Deluded stands between
    /// Protector's and Proud. Sorting it would move the words in between and rename regenerated
    /// weapons. No blank entries are appended, so a weapon name always starts with an adjective.
    /// </summary>
    public static readonly string[] WeaponAdjectives = Words("""
        Massive, Military, Amber Infused, Ancient, Anguish, Annihilation, Antique, Arcane, Arched, Assassination, Atuned,
        Oathkeeper's, Bandit's, Baneful, Banished, Barbarian, Barbaric, Battleworn, Blazefury, Blood Infused, Blood-Forged,
        Bloodcursed, Bloodied, Bloodlord's, Bloodsurge, Bloodvenom, Bone Crushing, Bonecarvin, Brutal, Brutality, Burnished,
        Captain's, Cataclysm, Cataclysmic, Cold-Forged, Corroded, Corrupted, Crazed, Crying, Cursed, Curved, Dancing,
        Decapitating, Defiled, Demonic, Deserted, Desire's, Desolation, Destiny's, Dire, Doom, Doom's, Dragon's, Dragonbreath,
        Ebon, Eerie, Enchanted, Engraved, Eternal, Executing, Exiled, Extinction, Faith's, Faithful, Fancy, Fearful, Feral,
        Fierce, Fiery, Fire Infused, Fireguard, Firesoul, Firestorm, Flaming, Flimsy, Forsaken, Fortune's, Fragile, Frail,
        Frenzied, Frost, Frozen, Furious, Fusion, Ghastly, Ghost-Forged, Ghostly, Gladiator, Gladiator's, Gleaming, Glinting,
        Greedy, Grieving, Guard's, Guardian's, Hailstorm, Hateful, Haunted, Heartless, Hollow, Holy, Honed, Honor's, Hope's,
        Hopeless, Howling, Hungering, Improved, Incarnated, Infused, Inherited, Isolated, Jade Infused, Judgement, Knightly,
        Legionnaire's, Liar's, Lich, Lightning, Lonely, Loyal, Lustful, Lusting, Mage's, Malevolent, Malicious, Malignant,
        Mended, Mercenary, Misfortune's, Misty, Moonlit, Mourning, Nightmare, Ominous, Peacekeeper, Phantom, Polished,
        Possessed, Pride's, Prideful, Primitive, Promised, Protector's, Deluded, Proud, Recruit's, Reforged, Reincarnated,
        Relentless, Remorseful, Renewed, Renovated, Replica, Restored, Retribution, Ritual, Roaring, Ruby Infused,
        Rune-Forged, Rusty, Sailor's, Sapphire Infused, Savage, Shadow, Sharpened, Silent, Singed, Singing, Sinister,
        Skullforge, Skyfall, Smooth, Solitude's, Sorrow's, Soul, Soul Infused, Soul-Forged, Soulcursed, Soulless, Spectral,
        Spectral-Forged, Spiteful, Storm, Storm-Forged, Stormfury, Stormguard, Terror, Thirsting, Thirsty, Thunder,
        Thunder-Forged, Thunderfury, Thunderguard, Thundersoul, Thunderstorm, Timeworn, Tormented, Trainee's, Treachery's,
        Twilight, Twilight's, Twisted, Tyrannical, Undead, Unholy, Vengeance, Vengeful, Venom, Vicious, Vindication,
        Vindictive, Void, Volcanic, Vowed, War-Forged, Warlord's, Warp, Warped, Whistling, Wicked, Wind's, Wind-Forged,
        Windsong, Woeful, Wrathful, Wretched, Yearning, Zealous
        """);

    /// <summary>
    /// Twelve materials for the long form of a weapon name. The short form skips this draw, so its
    /// noun comes from the second word draw instead of the third.
    /// </summary>
    public static readonly string[] WeaponMaterials =
        Words("Adamantite, Bronze, Copper, Diamond, Glass, Gold, Iron, Mithril, Obsidian, Silver, Skeletal, Steel");

    /// <summary>
    /// Nine nouns that have to suit a blade, a bow and a wand alike, because GenerateWeaponName
    /// isn't told the weapon type. A word such as Sword could end up on a wand.
    /// </summary>
    public static readonly string[] WeaponNouns = Words("Deflector, Guardian, Protector, Reaver, Slicer, Carver, Etcher, Sculptor, Crusader");

    /// <summary>
    /// First word of the phrase that OfPhrase builds for hats and boots above UNCOMMON. The 40
    /// entries combine freely with the 40 in OfNouns, which gives 1600 phrases, so a word here has
    /// to make sense before any noun there.
    /// </summary>
    public static readonly string[] OfAdjectives = Words("""
        Ancient, Binding, Blessed, Blind, Broken, Burning, Condemned, Conquered, Cursed, Damned, Dark, Demonic, Distant,
        Divine, Doomed, Ending, Endless, Eternal, Faded, Fallen, Fleeting, Frozen, Hallowed, Haunted, Hellish, Holy, Imminent,
        Immortal, Infernal, Infinite, Lost, Ominous, Relentless, Sacred, Shattered, Silent, Smoldering, Timeless, Twisted,
        Unholy
        """);

    /// <summary>
    /// Second word of that phrase. Singular and plural forms such as Fire and Fires, or Power and
    /// Powers, are separate entries with their own place in the draw. Merging a pair would shorten
    /// the list and change the outcome of other draws too.
    /// </summary>
    public static readonly string[] OfNouns = Words("""
        Ancestors, Bloodlust, Comrades, Damnation, Dreams, Fire, Fires, Fortune, Fortunes, Freedom, Glory, Hell, Hells, Honor,
        Hope, Illusions, Justice, Kings, Lands, Magic, Memories, Might, Misery, Nightmares, Nights, Power, Powers, Protection,
        Punishment, Sorrow, Souls, Torment, Trials, Vengeance, Visions, Voices, Warlords, Wars, Whispers, Worlds
        """);

    /// <summary>
    /// Used by the third pattern of ArmourName and for bracers above UNCOMMON. The nine blank
    /// entries at the end count towards the length from which the draw is made, so their number
    /// matters as much as the words: with fewer blanks, the same seed could land on another prefix.
    /// Many words also occur in WeaponAdjectives and ShieldAdjectives, but the lists differ in
    /// content and can't replace each other.
    /// </summary>
    public static readonly string[] ArmourPrefixes = Words("""
        Ancient, Arcane, Atuned, Bandit's, Baneful, Banished, Barbarian, Barbaric, Battleworn, Blood Infused, Blood-Forged,
        Bloodcursed, Bloodied, Bloodlord's, Bloodsurge, Brutal, Brutality, Burnished, Captain's, Cataclysm, Cataclysmic,
        Challenger, Challenger's, Champion, Champion's, Cold-Forged, Conqueror, Conqueror's, Corrupted, Crazed, Crying,
        Cursed, Defender, Defender's, Defiled, Demonic, Desire's, Desolation, Destiny's, Dire, Doom, Doom's, Dragon's, Dragon,
        Ebon, Enchanted, Engraved, Eternal, Exile, Extinction, Faith's, Faithful, Fearful, Feral, Fierce, Fiery, Fire Infused,
        Firesoul, Forsaken, Fortune's, Frenzied, Frost, Frozen, Furious, Fusion, Ghastly, Ghost-Forged, Ghostly, Gladiator,
        Gladiator's, Grieving, Guard's, Guardian's, Hatred, Haunted, Heartless, Hero, Hero's, Hollow, Holy, Honed, Honor's,
        Hope's, Hopeless, Howling, Hungering, Incarnated, Infused, Inherited, Jade Infused, Judgement, Keeper's, Knightly,
        Legionnaire's, Liar's, Lich, Lightning, Lonely, Loyal, Lusting, Malevolent, Malicious, Malignant, Massive, Mended,
        Mercenary, Military, Misfortune's, Mourning, Nightmare, Oathkeeper's, Ominous, Peacekeeper, Peacekeeper's, Phantom,
        Possessed, Pride's, Primal, Prime, Primitive, Promised, Protector's, Proud, Recruit's, Reforged, Reincarnated,
        Relentless, Remorse, Renewed, Renovated, Restored, Retribution, Ritual, Roaring, Ruby Infused, Rune-Forged, Savage,
        Sentinel, Shadow, Silent, Singing, Sinister, Soldier's, Solitude's, Sorrow's, Soul, Soul Infused, Soul-Forged,
        Soulless, Spectral, Spite, Storm, Storm-Forged, Stormfury, Stormguard, Terror, Thunder, Thunder-Forged, Thunderfury,
        Thunderguard, Thundersoul, Thunderstorm, Timeworn, Tormented, Trainee's, Treachery's, Twilight, Twilight's, Twisted,
        Tyrannical, Undead, Unholy, Vanquisher, Vengeance, Vengeful, Vicious, Victor, Vindication, Vindicator, Vindictive,
        War-Forged, Warden's, Warlord's, Warped, Warrior, Warrior's, Whistling, Wicked, Wind's, Wind-Forged, Windsong, Woeful,
        Wrathful, Wretched, Yearning, Zealous
        """, emptyWords: 9);

    /// <summary>
    /// Seventeen materials that GenerateHatName hands to ArmourName. Two of the three patterns
    /// there use one; the pattern of "Helm of Broken Kings" draws none. Plate and Demon serve as
    /// adjectives here, as in "Ancient Demon Visage".
    /// </summary>
    public static readonly string[] HatMaterials = Words("""
        Adamantite, Plate, Scaled, Bone, Bronze, Bronzed, Ivory, Ebon, Golden, Iron, Mithril, Obsidian, Silver, Skeletal,
        Steel, Titanium, Demon
        """);

    /// <summary>
    /// Eleven nouns for hats above UNCOMMON. Each pattern of ArmourName draws one, and draws it
    /// last. The four words of HatNames occur here too, so "Helmet" alone is a plain hat, while the
    /// same word inside a longer name belongs to a better one.
    /// </summary>
    public static readonly string[] HatBases = Words("Casque, Crown, Faceguard, Gaze, Greathelm, Headcover, Headguard, Helm, Helmet, Jaws, Visage");

    /// <summary>
    /// Complete names for hats up to UNCOMMON. One pick is enough, where a better hat needs a
    /// pattern and three or four words.
    /// </summary>
    public static readonly string[] HatNames = Words("Headcover, Headguard, Helm, Helmet");

    /// <summary>
    /// Complete phrases that follow "of" in the names of chests, necklaces, cloaks, belts and
    /// gloves, and of rings above UNCOMMON. Entries that need an article include it. Some run over
    /// a line end: Eternal and Sorrow on two lines make the one entry "Eternal Sorrow". "the
    /// Phoenix" stands here twice, as the second entry and again after "the Oracle", so it has two
    /// places in the draw, and removing one would shift the entries behind it. BracerOfPhrases is
    /// built from this list, so a change here reaches bracers too.
    /// </summary>
    public static readonly string[] OfPhrases = Words("""
        Absorption, the Phoenix, Adventure, Agony, Ancient Power, Ancient Powers, Anger, Anguish, Annihilation, Arcane Magic,
        Arcane Power, Arcane Resist, Archery, Ashes, Assassination, Assassins, Assaults, Auras, Awareness, Barriers,
        Beginnings, Binding, Black Magic, Blast Protection, Blessed Fortune, Blessed Fortunes, Blessings, Blight, Blood,
        Bloodlust, Bloodshed, Bravery, Broken Bones, Broken Dreams, Broken Families, Broken Worlds, Burdens, Carnage,
        Cataclysms, Chaos, Clarity, Conquered Worlds, Corruption, Courage, Creation, Cunning, Danger, Dark Magic, Dark Powers,
        Dark Souls, Darkness, Dawn, Decay, Deception, Defiance, Deflection, Delirium, Delusions, Demon Fire, Demons, Denial,
        Desecration, Despair, Destruction, Devotion, Diligence, Discipline, Dishonor, Dismay, Dominance, Domination, Doom,
        Dragons, Dragonsouls, Dread, Dreams, Due Diligence, Duels, Dusk, Echoes, Enchantments, Ended Dreams, Ending Hope,
        Ending Misery, Ends, Eternal Bloodlust, Eternal Damnation, Eternal Glory, Eternal Justice, Eternal Rest, Eternal
        Sorrow, Eternal Struggles, Eternity, Executions, Extinction, Faded Memories, Fallen Kings, Fallen Souls, Fire, Fire
        Magic, Fire Power, Fire Protection, Fire Resist, Fools, Forging, Fortitude, Fortune, Frost, Frost Power, Frost Resist,
        Frozen Hells, Fury, Ghosts, Giants, Giantslaying, Glory, Grace, Greed, Grieving Widows, Guardians, Hate, Hatred,
        Healing, Hell, Hell's Games, Hellfire, Hellish Torment, Heroes, Holy Might, Honor, Hope, Horrors, Ice, Ice Magic,
        Illusions, Immortality, Inception, Infinite Trials, Infinity, Insanity, Justice, Kings, Life, Lifemending,
        Lifestealing, Light's Hope, Limbo, Lost Comrades, Lost Hope, Lost Souls, Lost Voices, Lost Worlds, Mercy, Might,
        Miracles, Misery, Mists, Moonlight, Mysteries, Mystery, Nature, Necromancy, Nightmares, Oblivion, Paradise, Patience,
        Phantoms, Power, Prayers, Pride, Pride's Fall, Prophecies, Protection, Putrefaction, Reckoning, Recoil, Redemption,
        Regret, Regrets, Resilience, Respect, Riddles, Ruins, Runes, Salvation, Secrecy, Secrets, Serenity, Shadows, Shifting
        Sands, Silence, Slaughter, Slaying, Smite, Solitude, Souls, Stealth, Stone, Storms, Strength, Subtlety, Suffering,
        Suffering's End, Sunfire, Sunlight, Swordbreaking, Tears, Terror, Terrors, Thieves, Thorns, Thunder, Thunders, Titans,
        Torment, Traitors, Trust, Truth, Truths, Twilight, Twilight's End, Twisted Visions, Undoing, Unholy Blight, Unholy
        Might, Valiance, Valor, Vengeance, Vigor, Visions, War, Whispers, Wisdom, Woe, Wonders, Wraiths, Zeal, the Ancients,
        the Archer, the Banished, the Basilisk, the Bear, the Beast, the Berserker, the Blessed, the Boar, the Breaking Storm,
        the Brotherhood, the Burning Sun, the Caged Mind, the Cataclysm, the Champion, the Claw, the Corrupted, the Covenant,
        the Crown, the Crusader, the Damned, the Day, the Daywalker, the Dead, the Depth, the Depths, the Dragons, the
        Dreadlord, the Eagle, the Earth, the East, the Eclipse, the Emperor, the End, the Enigma, the Fallen, the Falling Sky,
        the Flames, the Forest, the Forests, the Forgotten, the Forsaken, the Gargoyle, the Gladiator, the Gods, the Harvest,
        the Hunter, the Immortal, the Immortals, the Incoming Storm, the Insane, the Isles, the King, the Knight, the Lasting
        Night, the Leviathan, the Light, the Lion, the Lionheart, the Lone Victor, the Lone Wolf, the Lost, the Mage, the
        Moon, the Moonwalker, the Mountain, the Mountains, the Night, the Night Sky, the Nightstalker, the North, the Occult,
        the Oracle, the Phoenix, the Plague, the Prince, the Princess, the Prisoner, the Prodigy, the Prophecy, the Prophet,
        the Protector, the Queen, the Scourge, the Seer, the Serpent, the Setting Sun, the Shadows, the Sky, the South, the
        Stars, the Steward, the Storm, the Summoner, the Sun, the Sunwalker, the Swamp, the Talon, the Titans, the Undying,
        the Victor, the Void, the Volcano, the Ward, the Warrior, the West, the Whale, the Whispers, the Wicked, the Wind, the
        Wolf, the World, the Wretched
        """);

    /// <summary>
    /// The 64 nouns that chests and jewellery have in common. ChestNouns and JewelleryNouns copy
    /// them to their start, so a word added here, even at the end, lengthens both and moves the
    /// words that they append. A new word should fit a ring as well as a chest piece.
    /// </summary>
    public static readonly string[] TitleNouns = Words("""
        Armament, Bane, Bond, Boon, Call, Champion, Conqueror, Crusader, Cry, Curator, Dawn, Fall, End, Demise, Birth, Death,
        Edge, Blight, Burden, Blessing, Fortune, Defender, Defiler, Deflector, Destroyer, Emissary, Ender, Favor, Foe, Gift,
        Glory, Guard, Guardian, Heirloom, Hero, Hope, Incarnation, Keeper, Last Hope, Last Stand, Legacy, Memory, Might, Oath,
        Pact, Pledge, Promise, Protection, Protector, Reach, Shepherd, Soul, Steward, Terror, Token, Tribute, Vengeance,
        Vindicator, Visage, Voice, Ward, Warden, Whisper, Wit
        """);

    /// <summary>
    /// The 64 shared nouns and ten garments, 74 in all. Most entries therefore don't say what the
    /// item is: "Oath of the Void" is as possible as "Tunic of the Void". If TitleNouns were
    /// declared further down, it would still be null at this point and the initialiser would throw.
    /// </summary>
    public static readonly string[] ChestNouns =
        [.. TitleNouns, .. Words("Breastplate, Tunic, Wraps, Vest, Vestment, Robes, Chestguard, Jerkin, Raiment, Garments")];

    /// <summary>
    /// The 64 shared nouns, with Mantle at index 64. The list serves necklaces, cloaks, belts,
    /// gloves and better rings, so a word that suits only one of them turns up on the others as
    /// well, as Mantle can on a ring.
    /// </summary>
    public static readonly string[] JewelleryNouns = [.. TitleNouns, "Mantle"];

    /// <summary>
    /// Eleven nouns for boots above UNCOMMON. GenerateBootsName draws from here last, after both
    /// words of the phrase, although the noun comes first in the name.
    /// </summary>
    public static readonly string[] BootsBases =
        Words("Boots, Greaves, Stompers, Greatboots, Treads, Spurs, Warboots, Sabatons, Feet, Walkers, Footguards");

    /// <summary>
    /// Complete names for boots up to UNCOMMON. All four are in BootsBases as well, but Footguards,
    /// for example, is second here and last there, so one list can't stand in for the other.
    /// </summary>
    public static readonly string[] BootsNames = Words("Boots, Footguards, Greatboots, Warboots");

    /// <summary>
    /// Complete names for rings up to UNCOMMON. Better rings take their noun from JewelleryNouns,
    /// which has no Ring, so that word in a generated name marks a plain one.
    /// </summary>
    public static readonly string[] RingNames = Words("Ring, Shiny Ring");

    /// <summary>
    /// First word of a shield name above UNCOMMON. Unlike ArmourPrefixes it has no blank entries,
    /// so such a shield always gets an adjective. It has words that neither of the two similar
    /// lists contains, such as Curator; a single shared list would rename weapons, armour and
    /// shields at once.
    /// </summary>
    public static readonly string[] ShieldAdjectives = Words("""
        Ancient, Antique, Arcane, Atuned, Bandit's, Baneful, Banished, Barbarian, Barbaric, Battleworn, Blood Infused,
        Blood-Forged, Bloodcursed, Bloodied, Bloodlord's, Bloodsurge, Bloodvenom, Brutal, Brutality, Burnished, Captain's,
        Cataclysm, Cataclysmic, Challenger, Challenger's, Champion, Champion's, Cold-Forged, Conqueror, Conqueror's, Corroded,
        Corrupted, Crazed, Crying, Curator, Cursed, Curved, Dancing, Defender, Defender's, Defiled, Deluded, Demonic,
        Deserted, Desire's, Desolation, Destiny's, Dire, Doom, Doom's, Dragon's, Dragonbreath, Ebon, Eerie, Enchanted,
        Engraved, Eternal, Exiled, Extinction, Faith's, Faithful, Fancy, Fearful, Feral, Fierce, Fiery, Fire Infused,
        Firesoul, Flimsy, Forsaken, Fortune's, Fragile, Frail, Frenzied, Frost, Frozen, Furious, Fusion, Ghastly,
        Ghost-Forged, Ghostly, Gladiator, Gladiator's, Grieving, Guard's, Guardian's, Hailstorm, Hateful, Haunted, Heartless,
        Hero, Hero's, Hollow, Holy, Honed, Honor's, Hope's, Hopeless, Howling, Hungering, Improved, Incarnated, Infused,
        Inherited, Isolated, Jade Infused, Judgement, Keeper's, Knightly, Legionnaire's, Liar's, Lich, Lightning, Lonely,
        Loyal, Lustful, Lusting, Malevolent, Malicious, Malignant, Massive, Mended, Mercenary, Military, Misfortune's,
        Mourning, Nightmare, Oathkeeper's, Ominous, Peacekeeper, Peacekeeper's, Phantom, Polished, Possessed, Pride's,
        Prideful, Primal, Prime, Primitive, Promised, Protector's, Proud, Recruit's, Reforged, Reincarnated, Relentless,
        Remorseful, Renewed, Renovated, Replica, Restored, Retribution, Ritual, Roaring, Ruby Infused, Rune-Forged, Savage,
        Sentinel, Shadow, Silent, Singing, Sinister, Skyfall, Smooth, Soldier's, Solitude's, Sorrow's, Soul, Soul Infused,
        Soul-Forged, Soulless, Spectral, Spiteful, Storm, Storm-Forged, Stormfury, Stormguard, Terror, Thirsting, Thirsty,
        Thunder, Thunder-Forged, Thunderfury, Thunderguard, Thundersoul, Thunderstorm, Timeworn, Tormented, Trainee's,
        Treachery's, Twilight, Twilight's, Twisted, Tyrannical, Undead, Unholy, Vanquisher, Vengeance, Vengeful, Venom,
        Vicious, Victor, Vindication, Vindicator, Vindictive, Volcanic, Vowed, War-Forged, Warden's, Warlord's, Warp, Warped,
        Warrior, Warrior's, Whistling, Wicked, Wind's, Wind-Forged, Windsong, Woeful, Wrathful, Wretched, Yearning, Zealous
        """);

    /// <summary>
    /// 26 nouns, some of two words. Only a comma ends an entry, so Shield, Wall and Shield Wall are
    /// three different ones, and a missing comma would silently join two entries and shorten the
    /// list. With an adjective the result is, for example, "Frozen Tower Shield".
    /// </summary>
    public static readonly string[] ShieldNouns = Words("""
        Shield, Bulwark, Carapace, Ward, Wall, Visage, Armament, Barrier, Greatshield, Barricade, Blockade, Kite Shield,
        Buckler, Heater, Light Shield, Heavy Shield, Tower Shield, Shield Wall, Buffer, Guard, Aegis, Warden, Guardian,
        Keeper, Defender, Bastion
        """);

    /// <summary>
    /// Complete names for shields up to UNCOMMON, which get no adjective. All four are also in
    /// ShieldNouns, in a different order.
    /// </summary>
    public static readonly string[] ShieldNames = Words("Shield, Kite Shield, Bulwark, Buckler");

    /// <summary>
    /// Used in both branches of GenerateBracersName: alone as the name of bracers up to UNCOMMON,
    /// and between prefix and phrase above that. A change here thus affects bracers of any rarity,
    /// unlike hats and boots, which have separate lists for plain names.
    /// </summary>
    public static readonly string[] BracersBases = Words("Bracers, Wristguards, Armbands, Vambraces, Armguards");

    /// <summary>
    /// Begins with "Absorption", the first entry of OfPhrases, continues with ten phrases for
    /// bracers at index 1 to 10, and ends with the rest of OfPhrases. An entry at index i above 0
    /// there is at i + 10 here: "the Phoenix" moves from 1 to 11. Putting the ten phrases at the
    /// end instead would change the names that seeds give. "Silence" comes from both sources and so
    /// has two places in the draw.
    /// </summary>
    public static readonly string[] BracerOfPhrases =
    [
        OfPhrases[0],
        .. Words("Grips, Thight grip, Perseverance, Firmness, Stability, Steady Hands, Fidelity, Silence, Muffled Steps, Fleet Feet"),
        .. OfPhrases[1..],
    ];

    /// <summary>Splits a comma-separated list, and appends empty words, which let a random name have one word less.</summary>
    public static string[] Words(string list, int emptyWords = 0) =>
        [.. list.ReplaceLineEndings(" ").Split(',', StringSplitOptions.TrimEntries), .. Enumerable.Repeat("", emptyWords)];
}
