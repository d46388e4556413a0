/*
 * Collects what hangs below a node when it is created, and fades it when the node is shown or
 * hidden. WhenCreated fills the arrays and dictionaries that Configure, Activate and RefreshEvents
 * read, so it has to run before them. SetActive then drives two controllers: one for the spot and
 * one shared by the decorations, which hideIcons makes run opposite to the spot.
 */
namespace Hexbanner;

// The sprites of a node and their opacity.
public partial class Node
{
    private NodeEvent[] allEvents = [];
    private NodeScript[] allScripts = [];
    private QvSprite? spot;
    private WorldMapOpacityController? opacityController;

    /// <summary>Updates the sprite of the spot for the current event.</summary>
    protected void ShowSpot(NodeEvent? shown)
    {
        if (spot != null)
            spot.Play(ResolveSpotSprite(shown));
    }

    public void SetActive(bool active)
    {
        isActive = active;
        var opacity = active ? 1 : 0;
        if (opacityController != null)
            opacityController.opacity = opacity;
        if (icons != null)
            icons.opacity = hideIcons ? 1 - opacity : opacity;
    }

    protected override void WhenCreated()
    {
        button = GetComponent<QvButtonBase>();
        allEvents = [.. GetComponentsInChildren<NodeEvent>(true)];
        foreach (var nodeEvent in allEvents)
        {
            // A second event of the same name replaces the first in the dictionary, while
            // allEvents keeps both. RefreshEvents picks the first enabled one from the array, so
            // the component order decides.
            events[nodeEvent.name] = nodeEvent;
            nodeEvent.node = this;
        }
        allScripts = [.. GetComponentsInChildren<NodeScript>(true)];
        foreach (var script in allScripts)
        {
            scripts[script.name] = script;
            script.node = this;
        }
        spot = GetComponent<QvSprite>();
        if (spot != null)
        {
            spot.Play("spot_common");
            opacityController = gameObject.AddComponent<WorldMapOpacityController>();
            spot.opacityController = opacityController;
        }
        // A single road that starts here and has a target is enough for the connections list to be
        // ignored.
        if (!GetComponentsInChildren<Road>(true).Exists(road => road.from == this && road.to != null))
            MakeRoads();
        // Has to follow the creation of the spot's controller, whose start opacity it reads.
        GatherIcons();
    }

    private void MakeRoads()
    {
        foreach (var neighbour in connections)
            if (neighbour != null)
                new GameObject("Road", transform).AddComponent<Road>(it => (it.from, it.to) = (this, neighbour)).BakePath();
    }

    /// <summary>Child sprites without an opacity controller are decorations of the node.</summary>
    private void GatherIcons()
    {
        // A start opacity of 0 with hideIcons gives 1, so the decorations begin visible while the
        // spot is hidden.
        var shown = opacityController != null ? opacityController.startOpacity : 1;
        if (hideIcons)
            shown = 1 - shown;
        // Looks at direct children only; the first match creates the shared controller if icons is
        // not set yet.
        for (var i = 0; i < transform.childCount; i++)
        {
            var child = transform.GetChild(i).gameObject;
            if (child.GetComponent<NodeEvent>() is null && child.GetComponent<QvSprite>() is { opacityController: null } picture)
                picture.opacityController = icons ??= gameObject.AddComponent<WorldMapOpacityController>(
                    it => it.startOpacity = shown);
        }
        if (icons != null)
            icons.opacity = shown;
    }
}
