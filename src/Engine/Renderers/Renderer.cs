namespace Hexbanner.Engine;

/// <summary>
/// Something that cameras render. The order is: cameras by depth, then larger z first (smaller is in front), then <see
/// cref="sortingOrder"/>, then the order of creation. Subclasses add their triangles in <see cref="Draw"/>.
/// </summary>
public abstract class Renderer : Component
{
    private bool ownsMaterial;
    private Rect maskArea;
    private int maskedIn;

    public int sortingOrder;

    /// <summary>A clip rectangle in world units. See also <see cref="RectMask"/>.</summary>
    public Rect? clip;

    /// <summary>Materials that may be shared with other renderers.</summary>
    public List<Material?> sharedMaterials = [];

    public virtual Material? sharedMaterial
    {
        get => sharedMaterials.Count > 0 ? sharedMaterials[0] : null;
        set
        {
            ownsMaterial = false;
            if (sharedMaterials.Count == 0)
                sharedMaterials.Add(value);
            else
                sharedMaterials[0] = value;
        }
    }

    /// <summary>The first material; it is replaced by its own copy at the first access.</summary>
    public Material? material
    {
        get
        {
            if (!ownsMaterial && sharedMaterial is { } shared)
            {
                sharedMaterial = shared.Copy();
                ownsMaterial = true;
            }
            return sharedMaterial;
        }
        set => sharedMaterial = value;
    }

    /// <summary>The bounding box in world units.</summary>
    public abstract Bounds bounds { get; }

    /// <summary>The intersection of its own clip rectangle and the masks above it.</summary>
    internal Rect? clipInThisFrame => RectMask.IsCurrent(maskedIn)
        ? clip?.Intersect(maskArea) ?? maskArea
        : clip;

    internal void CutAt(Rect area, int round)
    {
        maskArea = maskedIn == round ? maskArea.Intersect(area) : area;
        maskedIn = round;
    }

    /// <summary>The z coordinate for the drawing order; smaller is in front.</summary>
    protected internal virtual float drawDepth => transform.position.Z;

    /// <summary>Adds the triangles for this frame. Called for each camera that renders the object's layer.</summary>
    protected internal virtual void Draw(DrawList list) { }
}
