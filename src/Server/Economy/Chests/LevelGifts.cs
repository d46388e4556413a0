namespace Hexbanner.Server;

/// <summary>Sends parcels for new levels: recruits for the squad, and gifts at some levels.</summary>
internal static class LevelGifts
{
    [OnSave]
    private static void Send(Call call, JObject before, JObject after)
    {
        var old = Belongings.ReadLevel(before);
        var now = Belongings.ReadLevel(after);
        if (now <= old)
            return;
        foreach (var gift in call.Server.Rules["gifts"].Array("gifts")!)
            if (gift.Int("level") is var level && level > old && level <= now)
                Parcels.Send(call, call.Account, gift.Object("parcel")!, ParcelReason.Level);
        SendCreatures(call, old, now);
    }

    /// <summary>Sends creatures for the gained leadership, because a beginner's gold can't fill his squad.</summary>
    private static void SendCreatures(Call call, int old, int now)
    {
        var rules = call.Server.Rules["chests"].Object("muster");
        var player = call.Account.Belongings;
        var levels = Enumerable.Range(old + 1, now - old).Where(level => level >= rules.Int("fromLevel")).ToList();
        var leadership = levels.Sum(level => rules.Array("leadershipPerStack")!.Last(row => row.Int("fromLevel") <= level).Int("leadership"));
        var recruits = new JArray();
        // Some kinds of the squad share what all of them would get, so that each level brings others.
        var squad = player.CurrentSquad.Select(name => call.Server.Catalogue.Creatures.GetValueOrDefault(name)).OfType<CreatureEntry>().ToList();
        var open = squad.FindAll(creature => RoomFor(creature) > 0);
        call.Random("recruits", call.Account.Id, now).Shuffle(open);
        var chosen = open.Take(rules.Int("kinds")).ToList();
        foreach (var creature in chosen)
            Add(creature, Math.Min(leadership * open.Count / chosen.Count / creature.Leadership, RoomFor(creature)));
        foreach (var creature in FindNewKinds(call, player).Take(levels.Count * rules.Int("newKindsOfFirstFaction")))
            Add(creature, Math.Max(1, leadership / levels.Count / creature.Leadership));
        if (recruits.Count == 0)
            return;
        Parcels.Send(call, call.Account, ChestGoods.Pack(call, recruits), ParcelReason.Recruits);

        int RoomFor(CreatureEntry creature) => player.FullStack(creature) - player.Units.GetValueOrDefault(creature.Name);

        void Add(CreatureEntry creature, int count)
        {
            if (count > 0)
                recruits.Add(new JObject { ["type"] = "unit", ["unit"] = new JObject { ["id"] = creature.Name, ["count"] = count } });
        }
    }

    /// <summary>Unlocked creatures of the player's first faction that he doesn't own, lowest level first.</summary>
    private static IEnumerable<CreatureEntry> FindNewKinds(Call call, Belongings player) => call.Server.Catalogue.Creatures.Values
        .Where(creature => creature.Faction.ToString() == call.Account.FirstFaction && creature.MinLevel <= player.Level
            && !player.Units.ContainsKey(creature.Name)
            && call.Server.Rules["vars"].Object("specialCreature").Value(creature.Name) is null)
        .OrderBy(creature => creature.MinLevel).ThenBy(creature => creature.Name, StringComparer.Ordinal);
}
