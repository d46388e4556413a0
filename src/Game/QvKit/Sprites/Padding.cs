/*
 * Holds four side widths and adds up opposite ones, so that (1, 2, 3, 4) has the total (6, 4).
 */
namespace Hexbanner;

/// <summary>The widths of four sides.</summary>
public readonly record struct Padding(float top, float right, float bottom, float left)
{
    public static Padding zero => default;

    public float verticalTotal => top + bottom;
    public float horizontalTotal => right + left;
    public Vector2 total => new(horizontalTotal, verticalTotal);
}
