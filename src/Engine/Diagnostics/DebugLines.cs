/*
 * Collects lines in a static list until NextFrame empties it; drawing them as thin quads leaves
 * the list intact, so more than one draw list can show them.
 */
namespace Hexbanner.Engine;

/// <summary>Debug lines that are visible for one frame.</summary>
public static class DebugLines
{
    private const float PixelWidth = 2;

    private static readonly List<(Vector2 From, Vector2 To, Color Color)> lines = [];

    public static void Draw(Vector2 from, Vector2 to, Color color) => lines.Add((from, to, color));

    internal static void NextFrame() => lines.Clear();

    /// <summary>In front of everything else.</summary>
    internal static void Draw(DrawList list)
    {
        if (lines.Count == 0)
            return;
        list.Clip(null);
        list.Use((Texture?)null);
        foreach (var (from, to, color) in lines)
        {
            var way = to - from;
            // Half the width to each side: at 2 pixels per unit that is 0.5 units. A line without
            // length has no direction, and dividing by 0 would give NaN.
            var side = way == Vector2.Zero
                ? Vector2.Zero
                : new Vector2(-way.Y, way.X) / way.Length() * (PixelWidth / 2 / list.pixelsPerUnit);
            list.Quad(from - side, from + side, to + side, to - side, default, color);
        }
    }
}
