namespace Hexbanner;

/// <summary>A line of the shore, from which the water is made.</summary>
public struct WaterMeshLine
{
    public Vector2 a;
    public Vector2 b;
    public float blendFactor;
    public float density;
}

/// <summary>What a water surface was made from; it travels with the object that shows the surface.</summary>
public sealed class WaterMesh : Component
{
    public float uvFactor = 1;
    public Vector2 uvShift;
    public Mesh? mesh;
    public WaterMeshLine[] lines = [];
}
