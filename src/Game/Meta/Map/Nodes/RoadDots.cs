/*
 * Draws a road's dots with one shared sprite. The template starts with opacity 0; Road copies it,
 * fills places and raises the controller's opacity, which arrives here through
 * ControllerOpacityChanged and is used in Draw.
 */
namespace Hexbanner;

/// <summary>Draws all dots of a road in one component, because a map has more than a thousand dots.</summary>
public sealed class RoadDots : Renderer, IQvOpacityControllable
{
    public QvOpacityController opacityController;

    /// <summary>The positions relative to this object.</summary>
    public Vector2[] places = [];

    private AtlasSprite picture;
    private float opacity;

    /// <summary>
    /// Needs at least one place, which Draw checks before it reads the bounds.
    /// </summary>
    public override Bounds bounds
    {
        get
        {
            var (min, max) = (places[0], places[0]);
            foreach (var place in places)
                (min, max) = (Vector2.Min(min, place), Vector2.Max(max, place));
            // Widens the box by the same margin on both sides: with area.min at -4, places from 0
            // to 100 give -4 to 104.
            return Bounds.Around(transform, new Vector3(min + picture.area.min, 0), new Vector3(max - picture.area.min, 0));
        }
    }

    [Template("Map/RoadDots")]
    private static RoadDots Template()
    {
        var root = new GameObject("RoadDots");
        var node = root.AddComponent<WorldMapOpacityController>(it => it.startOpacity = 0);
        // The controller is created first because WhenCreated registers with it.
        return root.AddComponent<RoadDots>(it => it.opacityController = node);
    }

    public void ControllerOpacityChanged(float value) => opacity = value;

    protected override void WhenCreated()
    {
        opacityController.Register(this);
        picture = new AtlasSprite("Map", "dot_road");
    }

    protected override void WhenDestroyed() => picture.Release();

    protected override void Draw(DrawList list)
    {
        if (opacity <= 0 || places.Length == 0 || !list.IsVisible(bounds) || !picture.Begin(list))
            return;
        var color = Color.white.WithAlpha(opacity);
        // The place is applied before the object's matrix, so the dots move and scale with the
        // object.
        foreach (var place in places)
            picture.Draw(list, Matrix3x2.CreateTranslation(place) * transform.matrix, color);
    }
}
