namespace Hexbanner;

/// <summary>The arrow above the node that the hero is walking to.</summary>
internal static class MoveTarget
{
    [Template("Map/MoveTarget")]
    private static GameObject Template()
    {
        var root = new GameObject("MoveTarget");
        var arrow = Kit.Picture(root.transform, "move_target", 0, 70, 0, "Map");
        root.AddComponent<PositionPulse>(it =>
            (it.target, it.offset, it.period, it.easing) = (arrow.transform, new Vector3(0, 12, 0), 0.35f, EasingType.easeInOutQuad));
        WorldMapSceneBuilder.PutOnMap(root.transform);
        return root;
    }
}
