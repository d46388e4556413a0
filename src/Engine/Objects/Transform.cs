/*
 * Keeps each node's local place, turn and size, and caches the world matrix and depth derived from
 * them and its ancestors. Changing a local value calls Touch, which marks the node and its whole
 * subtree stale; the next read of the matrix or position, or the next point conversion, calls
 * Renew, which updates the ancestors first. Setters for world values convert into the parent's
 * space and then use the local setters. SetParent moves a node between child lists and
 * World.roots, then refreshes its activity.
 */
namespace Hexbanner.Engine;

/// <summary>
/// Position, rotation and scale of an object, relative to its parent. The world is flat: rotations are around the view axis
/// (degrees, counter-clockwise), negative scales mirror, and z is the depth (smaller is in front).
/// </summary>
public sealed class Transform : EngineObject
{
    private readonly List<Transform> children = [];
    private Vector3 place;
    private Vector3 size = Vector3.One;
    private float turn;
    private Matrix3x2 toWorld = Matrix3x2.Identity;
    private float worldDepth;
    private float worldDepthScale = 1;
    /// <summary>
    /// Starts false because the identity values above already match the default place, turn and
    /// size. While a node is stale, its descendants are too, so an up-to-date node can return its
    /// cache without asking its parent.
    /// </summary>
    private bool isStale;

    internal Transform(GameObject gameObject) => this.gameObject = gameObject;

    public GameObject gameObject { get; }

    public override string name
    {
        get => gameObject.name;
        set => gameObject.name = value;
    }

    public Transform? parent { get; private set; }

    public Transform root => parent is null ? this : parent.root;

    public int childCount => children.Count;

    public Transform GetChild(int index) => children[index];

    public Transform? Find(string childName) => children.Find(child => child.gameObject.name == childName);

    /// <summary>Incremented whenever the world position may have changed, so that derived values can be cached.</summary>
    public int version { get; private set; }

    public Vector3 localPosition
    {
        get => place;
        set
        {
            if (place == value)
                return;
            place = value;
            Touch();
        }
    }

    public float localAngle
    {
        get => turn;
        set
        {
            if (turn == value)
                return;
            turn = value;
            Touch();
        }
    }

    public Vector3 localScale
    {
        get => size;
        set
        {
            if (size == value)
                return;
            size = value;
            Touch();
        }
    }

    /// <summary>The transformation from local to world coordinates, without depth.</summary>
    public Matrix3x2 matrix
    {
        get
        {
            Renew();
            return toWorld;
        }
    }

    public Vector3 position
    {
        get
        {
            Renew();
            return new Vector3(toWorld.M31, toWorld.M32, worldDepth);
        }
        set => localPosition = parent is null ? value : parent.InverseTransformPoint(value);
    }

    public float angle
    {
        // Sums the turns up to the root without wrapping at 360: a turn of 30 under a parent at 45
        // reads 75, and setting 75 there stores 30.
        get => parent is null ? turn : parent.angle + turn;
        set => localAngle = parent is null ? value : value - parent.angle;
    }

    /// <summary>The product of all scales up to the root, including signs.</summary>
    public Vector3 lossyScale => parent is null ? size : parent.lossyScale * size;

    /// <summary>The local x axis in world coordinates, with length 1.</summary>
    public Vector3 right
    {
        get
        {
            var radians = angle * MathF.PI / 180;
            return new Vector3(MathF.Cos(radians), MathF.Sin(radians), 0);
        }
    }

    public Vector3 TransformPoint(Vector3 local)
    {
        Renew();
        var flat = Vector2.Transform(new Vector2(local.X, local.Y), toWorld);
        return new Vector3(flat, worldDepth + local.Z * worldDepthScale);
    }

    public Vector3 InverseTransformPoint(Vector3 world)
    {
        Renew();
        // A scale of 0 in x or y leaves the matrix without an inverse; the result is then the
        // origin.
        if (!Matrix3x2.Invert(toWorld, out var back))
            return Vector3.Zero;
        var flat = Vector2.Transform(new Vector2(world.X, world.Y), back);
        return new Vector3(flat, worldDepthScale == 0 ? 0 : (world.Z - worldDepth) / worldDepthScale);
    }

    public Vector3 TransformVector(Vector3 local)
    {
        Renew();
        // TransformNormal leaves out the translation, so that offsets are turned and scaled but
        // not moved.
        var flat = Vector2.TransformNormal(new Vector2(local.X, local.Y), toWorld);
        return new Vector3(flat, local.Z * worldDepthScale);
    }

    public void SetParent(Transform? newParent, bool keepWorld = true)
    {
        if (ReferenceEquals(newParent, parent))
            return;
        // Read before Detach, because these values depend on the old parent.
        var (oldPosition, oldAngle, oldScale) = keepWorld ? (position, angle, lossyScale) : default;
        Detach();
        parent = newParent;
        if (newParent is null)
            World.roots.Add(gameObject);
        else
            newParent.children.Add(this);
        // Ends the object's own parking; its activity now follows the parent, so it stays inactive
        // below a parked one.
        if (newParent is not null)
            gameObject.isParked = false;
        if (keepWorld)
        {
            // The new parent's scale, angle and position are taken out of the old world values: a
            // world scale of 6 under a parent scale of 2 becomes 3.
            var outer = newParent is null ? Vector3.One : newParent.lossyScale;
            size = new Vector3(Ratio(oldScale.X, outer.X), Ratio(oldScale.Y, outer.Y), Ratio(oldScale.Z, outer.Z));
            turn = newParent is null ? oldAngle : oldAngle - newParent.angle;
            place = newParent is null ? oldPosition : newParent.InverseTransformPoint(oldPosition);
        }
        // Must precede RefreshActivity, so that callbacks triggered there read the new world
        // position.
        Touch();
        gameObject.RefreshActivity();
    }

    /// <summary>
    /// A divisor of 0 returns the value unchanged, which avoids infinity and NaN in the local
    /// scale.
    /// </summary>
    private static float Ratio(float value, float divisor) => divisor == 0 ? value : value / divisor;

    /// <summary>Removes the object from its parent or from the list of roots.</summary>
    internal void Detach()
    {
        if (parent is null)
            World.roots.Remove(gameObject);
        else
            // Searched from the end, because whole hierarchies are destroyed from the last child to the first.
            parent.children.RemoveAt(parent.children.LastIndexOf(this));
        // The node is now in neither list; SetParent adds it to one right afterwards.
        parent = null;
    }

    private void Touch()
    {
        isStale = true;
        version++;
        // Descends even into children that are already stale, because their version must rise with
        // each change.
        for (var i = 0; i < children.Count; i++)
            children[i].Touch();
    }

    private void Renew()
    {
        if (!isStale)
            return;
        isStale = false;
        var (sin, cos) = turn == 0 ? (0f, 1f) : MathF.SinCos(turn * MathF.PI / 180);
        // Scales, then rotates, then moves a row vector. With a turn of 90 and size (2, 1), local
        // (1, 0) lands at place + (0, 2).
        var own = new Matrix3x2(cos * size.X, sin * size.X, -sin * size.Y, cos * size.Y, place.X, place.Y);
        if (parent is null)
        {
            toWorld = own;
            worldDepth = place.Z;
            worldDepthScale = size.Z;
            return;
        }
        parent.Renew();
        toWorld = own * parent.toWorld;
        // With a parent depth of 10 and depth scale of 2, a local z of 3 gives 16.
        worldDepth = parent.worldDepth + place.Z * parent.worldDepthScale;
        worldDepthScale = parent.worldDepthScale * size.Z;
    }
}
