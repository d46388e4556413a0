/*
 * Opens the campaign map with made-up progress, so that its stages can be looked at without
 * playing. Most examples call Show with an x position; it replaces the player's map record, lets
 * WinUpTo fill it from the layout and enters the scene. The start example begins a new sample game
 * instead, and two others add something after Show: battle cooldowns or island rewards.
 */
namespace Hexbanner;

/// <summary>The campaign map at the start and at later stages.</summary>
internal static class MapExamples
{
    [Example("map-start")]
    private static void ShowStart()
    {
        SampleGame.Begin(Player.current, CreatureFaction.Knights);
        Enter();
    }

    [Example("map-vale")]
    private static void ShowVale() => Show(1250);

    /// <summary>After a defeat in each battle that is open.</summary>
    [Example("map-resting")]
    private static void ShowResting()
    {
        // This has to come first, as it creates the record whose "nodes" are read next. Nodes
        // missing from that record are closed and get no cooldown.
        ShowVale();
        var nodes = Player.current.worldMapData!.Object("nodes")!;
        foreach (var node in MapLayout.Load("map").nodes.Where(node => nodes.ContainsKey(node.name)))
            foreach (var battle in node.events.Where(part => part.type == typeof(BattleEvent)))
                nodes[node.name].EnsureObject("events").EnsureObject(battle.name)!["unlockTime"] = Clock.utcNow + Tables.AdventureCooldown;
    }

    [Example("map-inkwell")]
    private static void ShowInkwell() => Show(3400);

    [Example("map-rimefell")]
    private static void ShowRimefell() => Show(5300);

    [Example("map-amberfield")]
    private static void ShowAmberfield() => Show(7700);

    [Example("map-fen")]
    private static void ShowFen() => Show(9900);

    [Example("map-coast")]
    private static void ShowCoast()
    {
        Show(12_300);
        AdditionalContentMapScript.SetReward(AdditionalContentType.Volcano0);
        AdditionalContentMapScript.SetReward(AdditionalContentType.Sand1);
    }

    /// <param name="reached">All nodes up to this x position have been won.</param>
    private static void Show(float reached)
    {
        var player = Player.current;
        SampleGame.Open(player);
        player.isOnline = true;
        player.worldMapData = new JObject();
        WinUpTo(reached, player.worldMapData);
        Enter();
    }

    private static void Enter()
    {
        // Otherwise the first save would restart the game.
        GameConfig.isConfigured = true;
        Scenes.Load("adventure");
    }

    /// <summary>
    /// With 1250, a node at x 1250 is won and one at 1300 is not. The latter is still opened if a
    /// won node lists it in its connections, but its events stay untouched, so it is the next one
    /// to play.
    /// </summary>
    private static void WinUpTo(float reached, JObject record)
    {
        var layout = MapLayout.Load("map");
        var nodes = record.EnsureObject("nodes")!;
        foreach (var node in layout.nodes)
        {
            if (node.position.X > reached)
                continue;
            Open(node.name);
            // Switching off the story events lets the first remaining enabled event, such as a
            // shop, represent the node.
            foreach (var story in node.events.Where(part => IsStory(part.type)))
                nodes[node.name].EnsureObject("events").EnsureObject(story.name)!["enabled"] = false;
            foreach (var next in node.connections)
                Open(next);
        }
        // Takes the last match in the order of the layout, which need not be the one farthest to
        // the right. Last throws if no node without an icon lies within reach.
        record["heroNode"] = layout.nodes.Last(node => node.position.X <= reached && node.icon == "").name;

        // Battles and challenge treasures count as story whatever they derive from; other events
        // do unless they derive from CooldownEvent or ShopEventBase.
        static bool IsStory(Type type) =>
            type == typeof(BattleEvent) || type == typeof(ChallengeTreasureEvent)
            || !type.IsSubclassOf(typeof(CooldownEvent)) && !type.IsSubclassOf(typeof(ShopEventBase));

        void Open(string name) => nodes.EnsureObject(name)!["enabled"] = true;
    }
}
