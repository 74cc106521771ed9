using Newtonsoft.Json;
using static Pell2.BaseSkill.DamageType;

namespace Pell2;

/// <summary>
/// Posts to the community's chat when a hero reaches certain levels or gear certain tiers. This needs an address and the player's consent. Messages
/// are sent in the background, and errors are ignored.
/// </summary>
public static class DiscordMessageSender
{
    // Names and order are those of the chat's API.
    sealed record DiscordMessage(string content, string username, string avatar_url, DiscordEmbed[] embeds);
    sealed record DiscordEmbed(string title, string description, DiscordThumbnail thumbnail, DiscordThumbnail image, int color);
    sealed record DiscordThumbnail(string url);

    const int LevelColour = 0x01E6AD;

    static readonly int[] levels = [10, 15, 20, 30, 40, 50, 60], tiers = [5, 10, 15];

    static OnlineSettings Settings => OnlineSettings.Current;

    /// <summary>Only for the leader of the party.</summary>
    public static void SendPlayerLevelReached(Character hero)
    {
        if (hero == Party.player1 && levels.Contains(hero.level))
            Send(() => LevelReached(hero));
    }

    public static void SendItemUpgraded(Item item)
    {
        if (tiers.Contains(item.tier))
            Send(() => ItemUpgraded(item));
    }

    /// <summary>Asks for the player's consent the first time.</summary>
    static void Send(Func<DiscordMessage> createMessage)
    {
        Setting consent = PlayerSettings.discordMessages;
        if (Settings.webhookUrl == "" || GameManager.IsGodModeActive)
            return;
        if (consent.isChosen)
        {
            if (consent.value != 0)
                Post();
            return;
        }
        ConfirmDialog.Ask("UI/ANNOUNCE_ASK", "UI/ANNOUNCE_YES", () =>
        {
            consent.value = 1;
            Post();
        }).OrElse("UI/ANNOUNCE_NO", () => consent.value = 0);

        void Post() => _ = Web.Post(Settings.webhookUrl, Texts.WriteIn(Texts.Fallback, () => JsonConvert.SerializeObject(createMessage())));
    }

    // ---- Level-ups ----

    static DiscordMessage LevelReached(Character hero)
    {
        string name = RemoveMarkup(hero.name), picture = $"{Settings.site}/avatars/{hero.avatarImage}.jpg";
        return new($"A member of the team led by **{name}** has now reached **Level {hero.level}**!\nKeep pushing forward; greatness awaits!",
            GetSenderName(name), picture, [new(name, Describe(hero), new(picture), new(""), LevelColour)]);
    }

    static string GetSenderName(string name) => name + " - Varnholt Bot";

    static string Describe(Character hero)
    {
        return string.Join("\n\n",
            Group(("Level", hero.level), ("Initiative", hero.GetInitative())),
            Group([.. NewHero.Attributes.Select(attribute => ($"{attribute}", (object)hero.GetCalculatedAttribute(attribute)))]),
            Group(("Armor", hero.GetArmor()), ("Health", $"{hero.GetMaxHp():0}"), ("Weapon Damage", hero.GetWeaponDamageSumText()),
                ("Critical chance", $"{hero.GetCriticalChance():0.0}%"), ("Critical damage", $"{hero.GetCriticalDamage()}%"),
                ("Start AP", hero.GetStartActionPoints()), ("Turn AP", hero.GetTurnActionPoints()), ("Max AP", hero.GetMaxActionPoints())),
            Group(("Attack value", hero.GetOffenceRating()), ("Dodge value", hero.GetDefenseRating())),
            Group([.. new[] { FIRE, WATER, EARTH, AIR, POISON }
                .Select(type => ($"{Capitalise(type)} Resistance", (object)$"{hero.GetCalculatedResistance(type):0.0}"))]),
            Group([.. new[] { AbilityType.Fire, AbilityType.Water, AbilityType.Air, AbilityType.Earth, AbilityType.Occultism, AbilityType.Warfare }
                .Select(school => ($"{school}", (object)$"{hero.GetAbilityTierLevelsAsString(school)} {hero.GetCalculatedAbility(school)}"))]),
            Group(("Gear Score", hero.GetGearScore())));

        static string Group(params (string term, object value)[] rows) =>
            string.Join('\n', rows.Select(row => $"{Texts.Get("UI/" + row.term)}: {row.value}"));
        static string Capitalise(BaseSkill.DamageType type) => $"{type}"[..1] + $"{type}"[1..].ToLowerInvariant();
    }

    // ---- Gear upgrades ----

    static DiscordMessage ItemUpgraded(Item item)
    {
        string name = RemoveMarkup(Party.player1.name), picture = $"{Settings.site}/avatars/{Party.player1.avatarImage}.jpg";
        return new($"**{name}** has just upgraded one of their equipment to **Tier +{item.tier}**! :fire:\n"
            + "Amazing work, who's next to reach this level of power?", GetSenderName(name), picture,
            [new(TextLayout.WithoutMarkup(item.GetColoredName()), string.Join('\n', Describe(item).Split('\n').Select(TextLayout.WithoutMarkup)),
                new($"{Settings.site}/items/{item.image}.png?id={GameRandom.Cosmetic.Range(1, 400)}"), new(""), GetDecimalColor(item.rarity))]);
    }

    static int GetDecimalColor(Item.Rarity rarity) => rarity switch
    {
        Item.Rarity.EPIC      => 0xA335EE,
        Item.Rarity.LEGENDARY => 0xFF8000,
        _                     => 0x0070DD,
    };

    static string Describe(Item item)
    {
        string damages = string.Concat(item.GetItemDamages().Select(damage =>
            Texts.Get("UI/X_ELEMENT_DAMAGE", $"{damage.damageMin} - {damage.damageMax}",
                GlobalGameManager.GetDamageTypeString(damage.damageType)) + "\n"));
        string armour = item.GetArmor() > 0 ? "\n" + item.GetArmorText() : "";
        string abilities = item.GetAdditionalAbilitiesText() is { Length: > 0 } text ? "\n" + text : "";
        string stones = string.Concat(item.socketIds.Select(ItemManager.Catalogue.GetItemById).OfType<Item>()
            .Select(stone => $"{stone.GetColoredName()} {stone.rarity}\n{stone.GetAdditionalAbilitiesText()}"));
        return $"{damages}{armour}{abilities}{stones}\n{Texts.Get("UI/Requires level x", item.level)}\n{item.rarity}\n"
            + $"{Texts.Get("UI/Gear Score")}:{item.GetGearScore()}\n{item.GetItemTypeText()}";
    }

    /// <summary>Replaces characters that would mention other users or change the format of the message.</summary>
    static string RemoveMarkup(string name) =>
        string.Concat(name.Select(letter =>
            letter is '@' or '<' or '>' or '*' or '_' or '~' or '`' or '|' or '\\' or '#' or ':' ? ' ' : letter)).Trim();
}
