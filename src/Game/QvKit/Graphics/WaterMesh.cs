namespace Hexbanner;

/// <summary>A line of the shore that defines a water surface.</summary>
public struct WaterMeshLine
{
    public Vector2 a;
    public Vector2 b;
    public float blendFactor;
    public float density;
}

/// <summary>The definition of a water surface, kept on the object that renders it.</summary>
public sealed class WaterMesh : Component
{
    public float uvFactor = 1;
    public Vector2 uvShift;
    public Mesh? mesh;
    public WaterMeshLine[] lines = [];
}
