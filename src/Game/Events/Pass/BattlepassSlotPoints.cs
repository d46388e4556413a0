namespace Hexbanner;

/// <summary>
/// The points that open a level: a gold star once they are reached, and a bar with the progress from there to the next level.
/// </summary>
internal static class BattlepassSlotPoints
{
    public const float Width = 110;
    public const float Height = 112;

    public static void Build(Transform row, int points, int next, int currentPoints, TextLook look)
    {
        var at = Kit.Cell(row, Width, Height);
        Kit.Sprite(at, currentPoints >= points ? "star_full" : "star_empty", 0, 20, 62);
        Kit.Label(at, points.ToString(), 0, -20, look, 24);
        if (next > points)
            Kit.Bar(at, "gold", 0, -47, Width - 20, (float)(currentPoints - points) / (next - points));
    }
}
