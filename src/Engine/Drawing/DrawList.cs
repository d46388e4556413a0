namespace Hexbanner.Engine;

/// <summary>The triangles of one picture, gathered in the order in which they are drawn.</summary>
public sealed class DrawList
{
    /// <summary>The camera that the picture is for.</summary>
    public Camera camera { get; internal set; } = null!;

    /// <summary>How many pixels of the screen a world unit covers.</summary>
    public float pixelsPerUnit { get; internal set; } = 1;

    /// <summary>What the following triangles are drawn with.</summary>
    public void Use(Material material) => throw new NotImplementedException();

    public void Use(Texture? texture, Blend blend = Blend.Alpha) => throw new NotImplementedException();

    /// <summary>A rectangle of the local coordinates of a place, with a part of the texture (from 0 to 1, upwards).</summary>
    public void Quad(in Matrix3x2 place, Rect area, Rect uv, Color32 color) => throw new NotImplementedException();

    /// <summary>Corners in world units: lower left, upper left, upper right, lower right.</summary>
    public void Quad(Vector2 a, Vector2 b, Vector2 c, Vector2 d, Rect uv, Color32 color) =>
        throw new NotImplementedException();

    public void Triangle(Vector2 a, Vector2 b, Vector2 c, Color32 color) => throw new NotImplementedException();

    /// <summary>One part of a mesh, its colours multiplied by a tint.</summary>
    public void Mesh(Mesh mesh, int subMesh, in Matrix3x2 place, Color tint) => throw new NotImplementedException();
}
