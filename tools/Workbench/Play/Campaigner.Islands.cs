namespace Hexbanner.Workbench;

// The two islands, which follow the story.
public sealed partial class Campaigner
{
    /// <summary>The map script of the harbour, whose event stays available.</summary>
    private const string Harbour = nameof(AdventureWorldMapScript.ChatComingSoonFinal);

    private readonly HashSet<AdditionalContentType> finished = [];

    /// <summary>The islands on which nothing is left after the last pass.</summary>
    private readonly HashSet<AdditionalContentType> empty = [];

    /// <summary>Whether he plays the islands after the story.</summary>
    public bool seeksIslands { get; init; }

    /// <summary>The last boss of both islands has been defeated once.</summary>
    public bool hasSeenIslands => finished.Count == 2;

    /// <summary>The next tap on an island; null while the next battle is on cooldown.</summary>
    private Vector2? FindOnIsland(AdditionalContentPopup island) =>
        (EngineObject.FindObjectOfType<ChatBase>()?.transform ?? ChooseOnIsland(island)?.transform) is { } shown ? PixelOf(shown) : null;

    private QvButtonBase? ChooseOnIsland(AdditionalContentPopup island)
    {
        if (training > 0 || Clock.utcNow > bedtime)
            return island._closeButton;
        // The island starts again after its last boss.
        if (player.additionalContentCycle > 0 && !hasSeenIslands)
        {
            finished.Add(island._contentType);
            return OtherOf(island);
        }
        var next = island._nodes.gameObject.GetComponentsInChildren<CustomIslandEvent>().Find(node => node._button.IsEnabled);
        if (next == null && player.additionalContentCycle >= player.additionalContentMaxCycle)
        {
            empty.Add(island._contentType);
            return empty.Count == 2 ? island._closeButton : OtherOf(island);
        }
        return player.additionalContentTimer > 0 ? null : next?._button;
    }

    /// <summary>The button that leads to the other island.</summary>
    private static QvButtonBase OtherOf(AdditionalContentPopup island) =>
        (island._contentType == AdditionalContentType.Volcano0 ? island._sandButton : island._volcanoButton).button;
}
