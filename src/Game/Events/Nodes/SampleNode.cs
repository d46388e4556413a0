namespace Hexbanner;

/// <summary>Creates a node with one event and without a map, for examples and tests.</summary>
internal static class SampleNode
{
    public static T Add<T>(Action<T>? set = null) where T : NodeEvent, new()
    {
        var place = new GameObject("Node");
        var made = new GameObject(typeof(T).Name, place.transform).AddComponent<T>(it => set?.Invoke(it));
        made.node = place.AddComponent<Node>();
        return made;
    }

    /// <summary>Creates a dungeon of the campaign that the player has already won.</summary>
    public static T AddDungeon<T>(string campaign, string dungeon) where T : DungeonEvent, new()
    {
        SampleGame.Open(Player.current);
        var made = Add<T>(it =>
        {
            it.campaignId = campaign;
            it.dungeonId = dungeon;
            it.arena = "battle";
        });
        made.Configure(new JObject { ["cleared"] = true });
        return made;
    }
}
