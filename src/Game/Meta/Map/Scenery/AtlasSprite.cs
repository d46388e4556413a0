namespace Hexbanner;

/// <summary>A sprite for renderers that draw it many times per frame.</summary>
internal sealed class AtlasSprite
{
    private readonly QvMaterial? material;
    private readonly Rect uv;

    /// <summary>The sprite's area relative to its origin, in world units.</summary>
    public Rect area { get; }

    public AtlasSprite(string bundle, string sprite)
    {
        if (QvSpriteBundle.Load(bundle) is not { } found || !found.FindAnimation(sprite, out var animation))
            return;
        material = animation.atlas.AcquireMaterial();
        (area, uv) = (animation.FrameAt(0).spriteArea, animation.FrameAt(0).uvArea);
    }

    public void Release() => material?.Release();

    /// <summary>
    /// Must be called before the first <see cref="Draw"/> of a frame. Returns false if there is nothing to draw.
    /// </summary>
    public bool Begin(DrawList list)
    {
        if (material is null)
            return false;
        list.Use(material.material);
        return true;
    }

    public void Draw(DrawList list, in Matrix3x2 place, Color color) => list.Quad(place, area, uv, color);
}
