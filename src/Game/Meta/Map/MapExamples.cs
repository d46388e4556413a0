namespace Hexbanner;

/// <summary>The map as players see it at the start of the campaign, on the way, and at the end.</summary>
internal static class MapExamples
{
    [Example("map-start")]
    private static void ShowStart() => Show(0);

    [Example("map-vale")]
    private static void ShowVale() => Show(1250);

    [Example("map-snow")]
    private static void ShowSnow() => Show(5300);

    [Example("map-end")]
    private static void ShowEnd() => Show(12_200);

    /// <param name="reached">The hero has won everything up to this distance from the left edge.</param>
    private static void Show(float reached)
    {
        var player = Player.current;
        SampleGame.Open(player);
        player.isOnline = true;
        // Or the first save would lead to the start of the game.
        GameConfig.isConfigured = true;
        World.forgotten += static () => GameConfig.isConfigured = false;
        player.worldMapData = new JObject();
        if (reached > 0)
            WinUpTo(reached, player.worldMapData);
        Scenes.Load("adventure");
    }

    private static void WinUpTo(float reached, JObject record)
    {
        var layout = MapLayout.Load("map");
        var nodes = record.EnsureObject("nodes")!;
        foreach (var node in layout.nodes)
        {
            if (node.position.X > reached)
                continue;
            Open(node.name);
            foreach (var story in node.events.Where(part => !part.type.IsSubclassOf(typeof(CooldownEvent)) || part.type == typeof(BattleEvent)))
                nodes[node.name].EnsureObject("events").EnsureObject(story.name)!["enabled"] = false;
            foreach (var next in node.connections)
                Open(next);
        }
        record["heroNode"] = layout.nodes.Last(node => node.position.X <= reached && node.icon == "").name;

        void Open(string name) => nodes.EnsureObject(name)!["enabled"] = true;
    }
}
