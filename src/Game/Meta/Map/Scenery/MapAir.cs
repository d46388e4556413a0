/*
 * Draws motes drifting through one map region without storing state per particle: place, scale,
 * rotation and opacity follow from the particle's index and the current time. The region's size
 * and style must be set before creation, which derives the color and the particle count from them.
 * Drawing skips the region, or single particles, outside the view.
 */
namespace Hexbanner;

/// <summary>Particles in the air of a region, such as snow or leaves.</summary>
public sealed class MapAir : Renderer
{
    /// <summary>The screen width for which the number of particles is given.</summary>
    private const float ScreenWidth = 1400;

    /// <summary>The particles fade out within this distance from the region's borders.</summary>
    private const float Border = 220;

    // The particles are larger than in battles.
    private static readonly ParticleStyle snow = ParticleStyle.snow with { count = 110, size = new(11) };
    private static readonly ParticleStyle leaves = ParticleStyle.leaves with { color = "#E8853A", count = 20 };
    private static readonly ParticleStyle fireflies = new("#E9FF8C", 34, new(7), new(7, 5));
    private static readonly ParticleStyle spray = new("#FFFFFF", 16, new(5), new(46, 6));

    public Vector2 size;
    internal ParticleStyle air;

    private AtlasSprite mote;
    private Color color;
    private int count;

    internal static ParticleStyle Of(string region) => region switch
    {
        "inkwell" => ParticleStyle.sparks,
        "rimefell" => snow,
        "amberfield" => leaves,
        "fen" => fireflies,
        "coast" => spray,
        _ => ParticleStyle.pollen,
    };

    public override Bounds bounds => Bounds.Around(transform, new Vector3(0, -size.Y, 0), new Vector3(size.X, 0, 0));

    protected override void WhenCreated()
    {
        mote = new AtlasSprite(BattleArt.Things, "mote");
        color = Color.Hex(air.color);
        // Scales with the region's width and rounds down: snow has 110 per 1400 units, so a region
        // 700 wide gets 55.
        count = (int)(air.count * size.X / ScreenWidth);
    }

    protected override void WhenDestroyed() => mote.Release();

    protected override void Draw(DrawList list)
    {
        if (!list.IsVisible(bounds) || !mote.Begin(list))
            return;
        var left = transform.position.X;
        var scale = air.size / mote.area.size;
        for (var i = 0; i < count; i++)
        {
            // Multiples of these irrational numbers are spread evenly, without a visible pattern.
            var nearness = 0.6f + i * 0.618f % 1 * 0.8f;
            var sway = MathF.Sin(Time.now * nearness + i);
            // Nearness lies between 0.6 and 1.4 and scales both drift and size, so larger motes
            // move faster and seem closer.
            var x = Wrap(i * 0.7549f * size.X + air.wind.X * nearness * Time.now + 16 * sway, size.X);
            if (left + x < list.view.xMin - 20 || left + x > list.view.xMax + 20)
                continue;
            var y = Wrap(i * 0.5698f * size.Y + air.wind.Y * nearness * Time.now + 7 * sway, size.Y) - size.Y;
            // Opacity falls to zero at the left and right borders, which hides the jump when x
            // wraps. 110 units inside, the fade factor is 0.5.
            var light = (0.6f + 0.3f * sway) * Math.Clamp(Math.Min(x, size.X - x) / Border, 0, 1);
            var turn = (60 * sway + i * 40) * MathF.PI / 180;
            mote.Draw(list, Matrix3x2.CreateScale(scale * nearness) * Matrix3x2.CreateRotation(turn)
                * Matrix3x2.CreateTranslation(x, y) * transform.matrix, color.WithAlpha(light));
        }
    }

    /// <summary>
    /// Rounds down instead of using %, so that negative values from wind or sway also land in the
    /// range: Wrap(-30, 100) gives 70.
    /// </summary>
    private static float Wrap(float value, float length) => value - MathF.Floor(value / length) * length;
}
