/*
 * Builds the tooltip prototype: a bubble sprite and a label under one root, faded through a shared
 * opacity controller. Size and position of both are left to Configure, which measures the wrapped
 * text.
 */
namespace Hexbanner;

public partial class Tooltip
{
    [Template("Popups/Tooltip")]
    private static Tooltip Template()
    {
        var root = new GameObject("Tooltip");
        var node = root.AddComponent<QvOpacityController>();
        root.AddComponent<QvSprite>(it =>
        {
            it.spriteBundle = QvSpriteBundle.Load(Kit.Common);
            it.startSprite = "tooltip";
            // The Tooltip below gets the same node, so its fade reaches the bubble.
            it.opacityController = node;
        });
        var label = Kit.Label(root.transform, "", 0, 0, TextLook.Night, size: 20);
        return root.AddComponent<Tooltip>(it => (it.opacityController, it.textMesh) = (node, label));
    }

    [Example("tooltip")]
    private static void Show()
    {
        ExampleGround.Show();
        // One place in the middle and three towards corners, to try out the flipping at the edges.
        foreach (var (x, y) in new[] { (0, 0), (-500, 340), (505, 355), (480, -360) })
        {
            var place = new GameObject("place").transform;
            Kit.Sprite(place, "moral_plus_2", x, y);
            var tooltip = Instantiate(Templates.Load<Tooltip>("Popups/Tooltip")!, new Vector3(x, y, -1));
            tooltip.text = "Cheerful company: strikes first, and sings about it.";
        }
    }
}
