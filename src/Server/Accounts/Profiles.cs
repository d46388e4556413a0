namespace Hexbanner.Server;

/// <summary>Public player profiles: hero, squad and equipment.</summary>
internal static class Profiles
{
    /// <summary>
    /// The client counts the blessing points of other players without looking at their blessing. So that the profile shows the hero as
    /// he is, points are sent only while the blessing is active. Records for battles keep them.
    /// </summary>
    [Action("getProfile")]
    private static JObject Get(Call call)
    {
        var account = call.LongOrNull("id", 1) is { } id ? Account.Find(call.Server, id) : call.Account;
        var profile = Make(call, account ?? throw new Refusal("not_found"));
        if (profile.Double("endTimeBlessing") <= 0)
            profile["blessPoints"] = 0;
        return profile;
    }

    /// <summary>Creates the profile, which duels, ladders and clans also use.</summary>
    public static JObject Make(Call call, Account account)
    {
        if (account.AiIndex is not null)
            return AiArmy.Make(call, account);
        var player = account.Belongings;
        var worn = player.DescribeWorn();
        foreach (var item in worn)
            if (Islands.FindDate(call.For(account), item.String("name")!) is { } date)
                ((JObject)item!)["extraData"] = date;
        return new JObject
        {
            ["version"] = Player.CompatibilityVersion,
            ["id"] = account.Id,
            ["name"] = account.Name,
            ["clanName"] = FindClanName(call, account),
            ["level"] = account.Level,
            ["xp"] = player.Xp,
            ["rating"] = account.Rating,
            ["mana"] = player.Mana,
            ["endTimeBlessing"] = player.BlessingTime,
            ["blessPoints"] = Blessing.PointsOf(call, account),
            ["army"] = player.CurrentSquad.Select(name => (JValue)new JObject
            {
                ["id"] = name,
                ["count"] = CountOf(call, player, name),
            }).ToJArray(),
            ["faction"] = player.CurrentFaction.ToString(),
            ["currentSkin"] = player.CurrentSkin,
            ["spellsArray"] = player.Spells
                .Select(spell => (JValue)new JObject { ["id"] = spell.Key, ["sliceCount"] = spell.Value }).ToJArray(),
            ["creatureFactionCount"] = CountKinds(call, player),
            ["equippedItems"] = worn,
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
}
