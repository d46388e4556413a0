namespace Hexbanner.Engine;

/// <summary>
/// Something that cameras draw. Order: cameras by depth, then larger z first (smaller is nearer), then
/// <see cref="sortingOrder"/>, then the order in which the renderers were enabled.
/// </summary>
public abstract class Renderer : Component
{
    public int sortingOrder;

    /// <summary>The box around what is drawn, in world units.</summary>
    public abstract Bounds bounds { get; }
}
