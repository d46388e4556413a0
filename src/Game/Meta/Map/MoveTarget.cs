/*
 * Builds the template of the arrow, which sits 70 units above the root; the pulse moves only the
 * arrow, by up to 12 units, so the root keeps the position it is given.
 */
namespace Hexbanner;

/// <summary>The arrow above the node that the hero is walking to.</summary>
internal static class MoveTarget
{
    [Template("Map/MoveTarget")]
    private static GameObject Template()
    {
        var root = new GameObject("MoveTarget");
        var arrow = Kit.Sprite(root.transform, "move_target", 0, 70, 0, "Map");
        root.AddComponent<PositionPulse>(it =>
        {
            it.target = arrow.transform;
            it.offset = new Vector3(0, 12, 0);
            it.period = 0.35f;
            it.easing = EasingType.easeInOutQuad;
        });
        WorldMapSceneBuilder.PutOnMap(root.transform);
        return root;
    }
}
