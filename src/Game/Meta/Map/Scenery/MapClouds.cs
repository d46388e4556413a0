/*
 * Draws a looping row of cloud shadows whose place and scale follow from their index, the map's
 * size and the time, so no cloud has stored state.
 */
namespace Hexbanner;

/// <summary>Cloud shadows that move over the land.</summary>
public sealed class MapClouds : Renderer
{
    private const float Speed = 15;

    /// <summary>The distance between two clouds in world units.</summary>
    private const float Distance = 900;

    private static readonly Color shade = Color.Hex("#16205A").WithAlpha(0.13f);

    public Vector2 size;

    private AtlasSprite cloud;

    public override Bounds bounds => Bounds.Around(transform, new Vector3(0, -size.Y, 0), new Vector3(size.X, 0, 0));

    protected override void WhenCreated() => cloud = new AtlasSprite("MapLife", "cloud");

    protected override void WhenDestroyed() => cloud.Release();

    protected override void Draw(DrawList list)
    {
        if (!cloud.Begin(list))
            return;
        var count = (int)(size.X / Distance) + 1;
        for (var i = 0; i < count; i++)
        {
            // The loop is count * Distance long: on a map 2000 wide, 3 clouds share 2700 units,
            // and x runs from -450 up to 2250.
            var x = (i * Distance + Time.now * Speed) % (count * Distance) - Distance / 2;
            var scale = 1.3f + i * 0.618f % 1 * 1.2f;
            if (x + scale * cloud.area.xMax < list.view.xMin || x + scale * cloud.area.x > list.view.xMax)
                continue;
            // Keeps the clouds' origins between 28% and 90% of the map's height below its top
            // edge.
            var y = -size.Y * (0.28f + i * 0.7549f % 1 * 0.62f);
            cloud.Draw(list, Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(x, y) * transform.matrix, shade);
        }
    }
}
