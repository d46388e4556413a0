namespace Hexbanner.Workbench;

// The two islands behind the harbour, after the story.
public sealed partial class Campaigner
{
    /// <summary>The script of the harbour's event, which stays open.</summary>
    private const string Harbour = nameof(AdventureWorldMapScript.ChatComingSoonFinal);

    private readonly HashSet<AdditionalContentType> finished = [];

    /// <summary>Whether he sails on when the story is over.</summary>
    public bool seeksIslands { get; init; }

    /// <summary>He has beaten the last boss of both islands once.</summary>
    public bool hasSeenIslands => finished.Count == 2;

    /// <summary>None while he has to wait for the next battle.</summary>
    private Vector2? FindOnIsland(AdditionalContentPopup island) =>
        (EngineObject.FindObjectOfType<ChatBase>()?.transform ?? ChooseOnIsland(island)?.transform) is { } shown ? PixelOf(shown) : null;

    private QvButtonBase? ChooseOnIsland(AdditionalContentPopup island)
    {
        if (training > 0 || Clock.utcNow > bedtime)
            return island._closeButton;
        // Another pass begins when the last boss is beaten.
        if (player.additionalContentCycle > 0 && !hasSeenIslands)
        {
            finished.Add(island._contentType);
            return (island._contentType == AdditionalContentType.Volcano0 ? island.sand : island.volcano).button;
        }
        var next = island._nodes.gameObject.GetComponentsInChildren<CustomIslandEvent>().Find(node => node._button.IsEnabled);
        // He pays a little for not having to wait, when he has some diamonds left.
        return player.additionalContentTimer > 0 && !(round is { savings.isComplete: true } && next is { diamondsToBattle: < 5 })
            ? null
            : next?._button;
    }
}
