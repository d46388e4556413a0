/*
 * Moves a fixed set of sprites across an arena. No particle keeps a state of its own: EachFrame
 * computes its place, size, angle and opacity from its index and Time.now. Add creates the sprites
 * and hands them, with their style, to the component.
 */
namespace Hexbanner;

/// <summary>The particles that drift across an arena, behind the stacks.</summary>
/// <param name="size">The average size of a particle; elongated ones rotate.</param>
/// <param name="wind">World units per second.</param>
internal sealed record ParticleStyle(string color, int count, Vector2 size, Vector2 wind)
{
    public static readonly ParticleStyle pollen = new("#FFF8D0", 22, new(6), new(14, 5));
    public static readonly ParticleStyle leaves = new("#D6DE6A", 16, new(15, 7), new(30, -30));
    public static readonly ParticleStyle petals = new("#FFD0F0", 22, new(12, 6), new(22, -24));
    public static readonly ParticleStyle snow = new("#FFFFFF", 60, new(8), new(-14, -42));
    public static readonly ParticleStyle sand = new("#FFE9B8", 30, new(5), new(90, -5));
    public static readonly ParticleStyle sparks = new("#A5F4FF", 26, new(6), new(0, 16));
    public static readonly ParticleStyle embers = new("#FFA84A", 34, new(6), new(8, 38));
}

/// <summary>Moving particles in front of an arena's static background.</summary>
public sealed class AmbientParticles : Component
{
    private const float Depth = BattleArt.FieldDepth + 10;

    /// <summary>
    /// Slightly larger than the background of 1366 by 768, so a particle changes sides just outside
    /// the unscaled image.
    /// </summary>
    private static readonly Vector2 area = new(1400, 800);

    private ParticleStyle air;
    private QvSprite[] motes = [];

    internal static void Add(Transform arena, ParticleStyle air)
    {
        var at = Kit.Group(arena, "AmbientParticles", z: Depth);
        var motes = new QvSprite[air.count];
        for (var i = 0; i < motes.Length; i++)
        {
            motes[i] = Kit.Sprite(at, "mote", 0, 0, size: 1, BattleArt.Things);
            motes[i].color = Color.Hex(air.color);
        }
        // The first EachFrame is called by hand, because until then all the sprites would lie in
        // one spot.
        at.gameObject.AddComponent<AmbientParticles>(it => (it.air, it.motes) = (air, motes)).EachFrame();
    }

    protected override void EachFrame()
    {
        for (var i = 0; i < motes.Length; i++)
        {
            // A low-discrepancy sequence: multiples of these numbers are evenly distributed without a visible pattern.
            var (start, nearness) = (new Vector2(i * 0.7549f, i * 0.5698f) * area, 0.6f + i * 0.618f % 1 * 0.8f);
            var sway = MathF.Sin(Time.now * nearness + i);
            // Nearness multiplies speed and size alike, so larger particles also drift faster. For
            // index 2 it is 0.6 + 0.236 * 0.8, about 0.79, and pollen with a wind of 14 moves
            // right at about 11 units per second.
            var place = start + air.wind * nearness * Time.now + new Vector2(16, 7) * sway;
            var mote = motes[i].transform;
            mote.localPosition = new Vector3(Wrap(place.X, area.X), Wrap(place.Y, area.Y), 0);
            mote.localScale = new Vector3(air.size * nearness, 1);
            mote.localAngle = 60 * sway + i * 40;
            motes[i].opacity = 0.6f + 0.25f * sway;
        }
    }

    /// <summary>
    /// Rounding down makes this work for negative values too. With a length of 1400, 1500 becomes
    /// -600 and -100 becomes 600.
    /// </summary>
    private static float Wrap(float value, float length) => value - MathF.Floor(value / length) * length - length / 2;
}
