/*
 * Computes a disc texture on first use and keeps it in a static field, making it again once the
 * engine object is no longer alive.
 */
namespace Hexbanner.Engine;

/// <summary>A white disc with a soft edge, used for shadows on the ground.</summary>
internal static class SoftDisc
{
    private const int Size = 64;

    private static Texture? instance;

    public static Texture texture => EngineObject.IsAlive(instance) ? instance : instance = Make();

    private static Texture Make()
    {
        var pixels = new Color32[Size * Size];
        for (var i = 0; i < pixels.Length; i++)
        {
            var place = new Vector2(i % Size + 0.5f, i / Size + 0.5f) / (Size / 2f) - Vector2.One;
            // Opaque up to 0.7 of the radius, then falling to 0 at the rim; at 0.85 the alpha is
            // about half.
            var inside = Math.Clamp((1 - place.Length()) / 0.3f, 0, 1);
            pixels[i] = new Color32(255, 255, 255, (byte)(255 * inside * inside * (3 - 2 * inside)));
        }
        return Texture.FromPixels(Size, Size, pixels);
    }
}
