namespace Hexbanner.Engine;

/// <summary>
/// The base of all objects that the engine can destroy. A destroyed object equals null, so that outdated references can be
/// recognized. This only works with <c>==</c> and <c>!=</c>: <c>?.</c>, <c>??</c> and <c>is null</c> only check the reference.
/// </summary>
public abstract class EngineObject
{
    private static int lastId;

    private string? ownName;

    /// <summary>Unique within this run, in the order of creation.</summary>
    public int instanceId { get; } = Interlocked.Increment(ref lastId);

    public virtual string name
    {
        get => ownName ?? GetType().Name;
        set => ownName = value;
    }

    internal bool isDestroyed;

    /// <summary>The template from which this object was built, and its index there; see <see cref="Templates"/>.</summary>
    internal TemplateBuild? origin;
    internal int originIndex;

    public static bool IsAlive([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] EngineObject? value) =>
        value is { isDestroyed: false };

    public static bool operator ==(EngineObject? a, EngineObject? b) =>
        ReferenceEquals(a, b) || (!IsAlive(a) && !IsAlive(b));

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    public override bool Equals(object? other) => other is null ? isDestroyed : ReferenceEquals(this, other);

    public override int GetHashCode() => instanceId;

    public override string ToString() => $"{name} ({GetType().Name})";

    /// <summary>Destroys an object or a component at the end of this frame, or after a delay in seconds.</summary>
    public static void Destroy(EngineObject? value, float delay = 0)
    {
        if (IsAlive(value))
            World.DestroyLater(value, delay);
    }

    /// <summary>Destroys immediately; for resources, and for objects that mustn't be found any more in this frame.</summary>
    public static void DestroyImmediate(EngineObject? value)
    {
        if (IsAlive(value))
            value.DestroyNow();
    }

    /// <summary>A new instance of a template object or of one of its components; see <see cref="Templates"/>.</summary>
    public static T Instantiate<T>(T original) where T : EngineObject => Templates.Instantiate(original, null);

    public static T Instantiate<T>(T original, Transform? parent) where T : EngineObject =>
        Templates.Instantiate(original, parent);

    public static T Instantiate<T>(T original, Vector3 position, float angle = 0, Transform? parent = null)
        where T : EngineObject => Templates.Instantiate(original, parent, position, angle);

    /// <summary>Keeps the root of this object when another scene is loaded.</summary>
    public static void DontDestroyOnLoad(EngineObject value)
    {
        var gameObject = value as GameObject ?? ((Component)value).gameObject;
        gameObject.transform.root.gameObject.isPersistent = true;
    }

    /// <summary>The first component of a class on the active objects, in the order of the scene.</summary>
    public static T? FindObjectOfType<T>() where T : class => World.Find<T>(false);

    public static List<T> FindObjectsOfType<T>(bool includeInactive = false) where T : class =>
        World.FindAll<T>(includeInactive);

    internal virtual void DestroyNow() => isDestroyed = true;
}
