namespace Hexbanner.Tests;

/// <summary>
/// Plays the campaign in its scene: moves the hero to every event, reads every dialogue, answers every question with yes and
/// replaces every battle with a victory.
/// </summary>
internal sealed class StoryWalker
{
    /// <summary>An event that is still enabled after this many visits is reported as endless.</summary>
    private const int MaxVisits = 12;

    private readonly Dictionary<string, int> visits = [];

    /// <summary>The texts of all dialogues shown so far.</summary>
    public HashSet<string> heard { get; } = [];

    /// <summary>Plays until the story opens another scene, and fails after a fixed number of steps.</summary>
    public string Play(int maxSteps = 20_000)
    {
        Scenes.Load("adventure");
        for (var step = 0; step < maxSteps; step++)
        {
            HeadlessHost.Run(10);
            if (Scenes.current != "adventure")
                return Scenes.current;
            if (WorldMap.current is { } map && !Act() && map is { mapControlsEnabled: true, isMoving: false })
                Go(map);
        }
        throw new TimeoutException($"The story doesn't go on: {Describe()}.");
    }

    /// <summary>Reads dialogues and answers popups without moving the hero.</summary>
    public void Stay(Func<bool> until)
    {
        for (var step = 0; step < 1000; step++)
        {
            HeadlessHost.Run(10);
            if (until())
                return;
            Act();
        }
        throw new TimeoutException($"It doesn't happen: {Describe()}.");
    }

    private static string Describe() => WorldMap.current is { } map
        ? $"hero at {map.hero.node?.name}, event {NodeEvent.current?.name}, popups {PopupBase.popupsCount}, "
            + $"moving {map.isMoving}, controls {map.mapControlsEnabled}"
        : "there is no map";

    /// <summary>Answers the topmost popup or dialogue. Returns false if only the map is visible.</summary>
    private bool Act()
    {
        foreach (var message in EngineObject.FindObjectsOfType<ChatMessageBase>())
            heard.Add(message.content);
        if (EngineObject.FindObjectOfType<Chat>() != null)
        {
            Tap(new Vector2(640, 360));
            return true;
        }
        var popup = EngineObject.FindObjectsOfType<Popup>().Where(open => open.isAppeared).MinBy(open => open.transform.position.Z);
        if (popup == null && NodeEvent.current is ForkEvent fork)
            WorldMap.current!.TapNode(fork.nodes[^1].node, false);
        if (popup == null)
            return PopupBase.popupsCount > 0;
        if (popup is BattleStartPopup start)
            Win(start);
        else if (popup is PromptPopup question)
            Tap(QvGraphicsCore.FindCameraFor(question.gameObject)!.WorldToScreen(question.yesButton.transform.position));
        else
            popup.Close();
        return true;
    }

    private static void Tap(Vector2 pixel)
    {
        InputFeed.TouchDown(0, pixel);
        InputFeed.TouchUp(0, pixel);
    }

    /// <summary>Returns to the map after a simulated victory.</summary>
    private static void Win(BattleStartPopup start)
    {
        var battle = start.battleConfig;
        start.onCancel = null;
        start.Close();
        WorldMap.NotifyEvent(battle.nodeName!, battle.eventName!, new JObject { ["win"] = true });
        WorldMap.current!.RefreshState();
    }

    /// <summary>Moves the hero to the nearest node with an event that hasn't happened yet.</summary>
    private void Go(WorldMap map)
    {
        var next = map.nodes.Where(node => node is { isEnabled: true, currentEvent: not null } && CountVisits(node) < MaxVisits)
            .OrderBy(node => node.currentEvent is ChallengeTreasureEvent ? 0 : CountVisits(node))
            .ThenBy(node => node.distance).FirstOrDefault()
            ?? throw new InvalidOperationException($"Nothing is left to do at {map.hero.node.name}.");
        visits[KeyOf(next)] = CountVisits(next) + 1;
        map.TapNode(next, availableTeleport: true);
    }

    private int CountVisits(Node node) => visits.GetValueOrDefault(KeyOf(node));

    private static string KeyOf(Node node) => $"{node.name}.{node.currentEvent!.name}";
}
