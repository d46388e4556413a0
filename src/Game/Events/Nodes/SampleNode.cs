namespace Hexbanner;

/// <summary>For examples and tests: a place with one event, beside which there is no map.</summary>
internal static class SampleNode
{
    public static T Add<T>(Action<T>? set = null) where T : NodeEvent, new()
    {
        var place = new GameObject("Node");
        var made = new GameObject(typeof(T).Name, place.transform).AddComponent<T>(it => set?.Invoke(it));
        made.node = place.AddComponent<Node>();
        return made;
    }

    /// <summary>One of the campaign's dungeons, shown to a player who has won there before.</summary>
    public static T AddDungeon<T>(string campaign, string dungeon) where T : DungeonEvent, new()
    {
        SampleGame.Open(Player.current);
        var made = Add<T>(it => (it.campaignId, it.dungeonId, it.arena) = (campaign, dungeon, "battle"));
        made.Configure(new JObject { ["cleared"] = true });
        return made;
    }
}
