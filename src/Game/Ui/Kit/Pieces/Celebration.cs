namespace Hexbanner;

/// <summary>
/// The light behind something to be glad of: turning rays, a glow in the colour of its rarity, and sparks. Victories,
/// chests, new levels and offers share it.
/// </summary>
public sealed class Celebration : Component
{
    public QvSprite glow;

    /// <param name="rarity">The colour of the glow, from 0, grey, to 5, red.</param>
    public void Begin(int rarity) => glow.color = Color.Lerp(Color.white, Kit.RarityColor(rarity), 0.5f);

    /// <summary>For a defeat: a cold light that doesn't turn.</summary>
    public void BeginDefeat() => glow.color = Color.Hex("#7C93C8");
}
