using System.Runtime.InteropServices;

namespace Hexbanner.Engine;

/// <summary>The vertex format on the GPU; the colour is premultiplied by its alpha.</summary>
[StructLayout(LayoutKind.Sequential)]
internal readonly record struct Vertex(Vector2 Place, Vector2 TexturePlace, Color32 Color);

/// <summary>
/// What must stay the same within one draw call. All textures are multiplied by their alpha while they are
/// loaded, so that soft edges have no dark fringe and an additive image is just one whose colours have
/// alpha 0: both blend by the same rule, in the same call.
/// </summary>
/// <param name="Texture">Plain white when there is none.</param>
/// <param name="Alpha">Holds the alpha of the texture in its red channel.</param>
/// <param name="Clip">In world units.</param>
/// <param name="FadeGroup">Tells apart the drawings whose overlapping parts count once; 0 for everything else.</param>
/// <param name="IsBlurredView">Shows what has been drawn so far, out of focus.</param>
internal readonly record struct Surface(
    Texture? Texture, Texture? Alpha, bool IsMultiplied, Rect? Clip, int FadeGroup, bool IsBlurredView)
{
    public bool IsSameAs(in Surface other) =>
        ReferenceEquals(Texture, other.Texture) && ReferenceEquals(Alpha, other.Alpha)
        && IsMultiplied == other.IsMultiplied && Clip == other.Clip && FadeGroup == other.FadeGroup
        && IsBlurredView == other.IsBlurredView;
}

internal record struct Batch(Surface Surface, int First, int Count);

/// <summary>The batches of one camera, up to the first one of the next pass.</summary>
internal readonly record struct Pass(Camera Camera, int FirstBatch);
