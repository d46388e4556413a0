namespace Hexbanner;

/// <summary>
/// The background effect for good news: rotating rays, a glow in the colour of a rarity, and rising sparks. Used for victories,
/// chests, level-ups and offers. After a defeat the light is cold and ash falls.
/// </summary>
public sealed class Celebration : Component
{
    private const float BrightenSeconds = 0.6f;
    private const float DegreesPerSecond = 5;

    /// <summary>The steps of a low-discrepancy sequence, which gives each spark its own time and direction.</summary>
    private const float MomentStep = 0.7549f, SideStep = 0.5698f;

    private static readonly Color warmLight = Color.Hex("#FFEBAE");
    private static readonly Color coldLight = Color.Hex("#9DB2E6");

    public QvSprite halo;
    public QvSprite rays;
    public QvSprite[] sparks;

    /// <summary>The diameter of the whole effect.</summary>
    public float size;

    private bool isDefeat;
    private float seconds = -1;

    /// <param name="rarity">The colour of the glow, from 0, grey, to 5, red.</param>
    public void Begin(int rarity) => Begin(Color.Lerp(warmLight, Kit.RarityColor(rarity), 0.6f), warmLight, false);

    public void BeginDefeat() => Begin(coldLight, coldLight, true);

    protected override void EachFrame()
    {
        if (seconds < 0)
            return;
        seconds += Time.unscaledDelta;
        var strength = Math.Min(1, seconds / BrightenSeconds);
        halo.opacity = strength * (isDefeat ? 0.4f : 0.75f);
        rays.opacity = strength * (isDefeat ? 0.16f : 0.62f);
        if (!isDefeat)
            rays.transform.localAngle = -DegreesPerSecond * seconds;
        for (var i = 0; i < sparks.Length; i++)
            Fly(sparks[i], i);
    }

    private void Begin(Color glow, Color light, bool isDefeat)
    {
        this.isDefeat = isDefeat;
        seconds = 0;
        halo.color = glow;
        rays.color = light;
        foreach (var spark in sparks)
            spark.Play(isDefeat ? "ash" : "spark");
    }

    /// <summary>Sparks rise from the centre and fall back slightly; ash only falls.</summary>
    private void Fly(QvSprite spark, int number)
    {
        var part = (seconds * (isDefeat ? 0.12f : 0.32f) + number * MomentStep) % 1;
        var side = 2 * (number * SideStep % 1) - 1;
        spark.transform.localPosition = isDefeat
            ? new Vector3(size * (0.42f * side + 0.02f * MathF.Sin(9 * part + number)), size * (0.3f - 0.55f * part), 0)
            : new Vector3(size * 0.46f * side * MathF.Sqrt(part), size * (1.1f * part - 1.05f * part * part), 0);
        spark.opacity = MathF.Sin(MathF.PI * part) * Math.Min(1, seconds / BrightenSeconds) * (isDefeat ? 0.5f : 1);
        var scale = 0.35f + 0.45f * (number * 7 % 5) / 4f;
        spark.transform.localScale = new Vector3(scale, scale, 1);
        spark.transform.localAngle = 260 * part * side;
    }
}
