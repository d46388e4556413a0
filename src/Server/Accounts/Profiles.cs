namespace Hexbanner.Server;

/// <summary>Public player profiles: hero, squad and equipment.</summary>
internal static class Profiles
{
    private static readonly string[] wornSlots = ["weapon", "armor", "boots", "belt", "amulet", "ring"];

    [Action("getProfile")]
    private static JObject Get(Call call)
    {
        var account = call.LongOrNull("id", 1) is { } id ? Account.Find(call.Server, id) : call.Account;
        return Make(call, account ?? throw new Refusal("not_found"));
    }

    /// <summary>Creates the profile, which duels, ladders and clans also use.</summary>
    public static JObject Make(Call call, Account account)
    {
        if (account.AiIndex is not null)
            return AiArmy.Make(call, account);
        var document = account.Document;
        var player = new Belongings(account);
        return new JObject
        {
            ["version"] = Player.CompatibilityVersion,
            ["id"] = account.Id,
            ["name"] = account.Name,
            ["clanName"] = FindClanName(call, account),
            ["level"] = account.Level,
            ["xp"] = document.Int("xp"),
            ["rating"] = account.Rating,
            ["mana"] = document.Int("runes"),
            ["endTimeBlessing"] = document.Object("blessing").Double("time"),
            ["blessPoints"] = Blessing.PointsOf(call, account),
            ["army"] = player.CurrentSquad.Select(name => (JValue)new JObject
            {
                ["id"] = name,
                ["count"] = CountOf(call, player, name),
            }).ToJArray(),
            ["faction"] = player.CurrentFaction.ToString(),
            ["currentSkin"] = (document.Array("factions") ?? []).FirstOrDefault(faction => faction.Bool("isCurrent")).String("currentSkin"),
            ["spellsArray"] = player.Spells
                .Select(spell => (JValue)new JObject { ["id"] = spell.Key, ["sliceCount"] = spell.Value }).ToJArray(),
            ["creatureFactionCount"] = CountKinds(call, player),
            ["equippedItems"] = WornItems(document),
        };
    }

    /// <summary>The name of the player's clan; null without one.</summary>
    public static string? FindClanName(Call call, Account account) => call.Db.Text(
        "select clan.name from clan_member join clan on clan.id = clan_member.clan where account = ?1", account.Id);

    /// <summary>The number of these creatures in the squad, limited by the hero's leadership.</summary>
    private static int CountOf(Call call, Belongings player, string name) =>
        call.Server.Catalogue.Creatures.GetValueOrDefault(name) is { } creature
            ? Math.Min(player.Units.GetValueOrDefault(name), Math.Max(1, player.FullStack(creature)))
            : 0;

    private static JObject CountKinds(Call call, Belongings player)
    {
        var kinds = new JObject();
        foreach (var name in player.Units.Keys)
            if (call.Server.Catalogue.Creatures.GetValueOrDefault(name)?.Faction.ToString() is { } faction)
                kinds[faction] = kinds.Int(faction) + 1;
        return kinds;
    }

    private static JArray WornItems(JObject document)
    {
        var owned = (document.Array("items") ?? []).OfType<JObject>().ToLookup(item => item.String("name"));
        return wornSlots.Select(slot => Belongings.FindWorn(document, slot)).OfType<string>()
            .Select(name => (JValue)new JObject
            {
                ["name"] = name,
                ["level"] = owned[name].FirstOrDefault().Int("level"),
                ["amount"] = Math.Max(1, owned[name].FirstOrDefault().Int("amount")),
            }).ToJArray();
    }
}
