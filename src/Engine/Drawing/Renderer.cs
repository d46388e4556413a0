namespace Hexbanner.Engine;

/// <summary>
/// Something that cameras draw. Order: cameras by depth, then larger z first (smaller is nearer), then
/// <see cref="sortingOrder"/>, then the order in which the objects were created.
/// Own kinds of pictures derive from it and add their triangles in <see cref="Draw"/>.
/// </summary>
public abstract class Renderer : Component
{
    private bool ownsMaterial;
    private Rect maskArea;
    private int maskedIn;

    public int sortingOrder;

    /// <summary>Nothing is drawn outside of this rectangle, in world units. See also <see cref="RectMask"/>.</summary>
    public Rect? clip;

    /// <summary>Materials that others may use too.</summary>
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

    /// <summary>The first material, as a copy of its own from the first reading on.</summary>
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

    /// <summary>The box around what is drawn, in world units.</summary>
    public abstract Bounds bounds { get; }

    /// <summary>What its own rectangle and the masks above leave of it.</summary>
    internal Rect? clipInThisFrame => RectMask.IsCurrent(maskedIn)
        ? clip?.Intersect(maskArea) ?? maskArea
        : clip;

    internal void CutAt(Rect area, int round)
    {
        maskArea = maskedIn == round ? maskArea.Intersect(area) : area;
        maskedIn = round;
    }

    /// <summary>Where it stands in the order of drawing; smaller is nearer.</summary>
    protected internal virtual float drawDepth => transform.position.Z;

    /// <summary>Adds what is to be seen in this picture. Called for each camera that shows the object's layer.</summary>
    protected internal virtual void Draw(DrawList list) { }
}
