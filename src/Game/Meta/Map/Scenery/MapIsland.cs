namespace Hexbanner;

/// <summary>An island in the painted background. A click on it is one on its harbour.</summary>
public sealed class MapIsland : Component
{
    /// <summary>The size of the picture, relative to the middle of its shore.</summary>
    private static readonly Rect area = new(-105, -30, 210, 145);

    private AdditionalContentType island;
    private Node harbour;

    internal static void Add(Transform map, MapLandmark landmark, Node harbour)
    {
        var at = Kit.Group(map, landmark.picture, landmark.position.X, landmark.position.Y);
        var button = at.gameObject.AddComponent<QvButton>(it => it.TouchArea = area);
        var island = at.gameObject.AddComponent<MapIsland>(it => (it.island, it.harbour) = (landmark.island, harbour));
        button.Tap = _ => island.Visit();
        var hints = ButtonHints.Add(at);
        // The button of the tasks hangs below the bars.
        hints.covered = 2 * TopBars.Height;
        hints.Explain(button, () => new Hint(AdditionalContentPopup.TitleOf(landmark.island), island.Describe())
            .With(AdditionalContentMapScript.HasReward(landmark.island) ? Localization.GetMessage("WorldMap.Island.Reward") : null));
    }

    private string Describe() => Localization.GetMessage(harbour.isEnabled ? "WorldMap.Island.Open" : "WorldMap.Island.Closed");

    private void Visit()
    {
        if (!harbour.map.mapControlsEnabled)
            return;
        if (!harbour.isEnabled)
        {
            AlertPopup.Create(Describe());
            return;
        }
        Player.current.additionalContentType = island;
        harbour.map.OnNodeTap(harbour);
    }
}
