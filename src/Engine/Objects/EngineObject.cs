namespace Hexbanner.Engine;

/// <summary>
/// Everything that the engine can destroy. A destroyed object compares equal to null, so that a
/// reference which outlives its object tests as absent. Only <c>==</c> and <c>!=</c> know this:
/// <c>?.</c>, <c>??</c> and <c>is null</c> look at the reference alone.
/// </summary>
public abstract class EngineObject
{
    private static int lastId;

    private string? ownName;

    /// <summary>Unique in this run, in the order of creation.</summary>
    public int instanceId { get; } = Interlocked.Increment(ref lastId);

    public virtual string name
    {
        get => ownName ?? GetType().Name;
        set => ownName = value;
    }

    internal bool isDestroyed;

    /// <summary>The template that this object was built for, and its number in it; see <see cref="Templates"/>.</summary>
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

    /// <summary>Destroys an object or a component at the end of this frame, or after a time.</summary>
    public static void Destroy(EngineObject? value, float delay = 0)
    {
        if (IsAlive(value))
            World.DestroyLater(value, delay);
    }

    /// <summary>Destroys at once; for resources and for objects that nobody may see again in this frame.</summary>
    public static void DestroyImmediate(EngineObject? value)
    {
        if (IsAlive(value))
            value.DestroyNow();
    }

    /// <summary>A fresh counterpart of a template object or of one of its components; see <see cref="Templates"/>.</summary>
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

    /// <summary>The first live component of a class on the active objects, in the order of the scene.</summary>
    public static T? FindObjectOfType<T>() where T : class => World.Find<T>(false);

    public static List<T> FindObjectsOfType<T>(bool includeInactive = false) where T : class =>
        World.FindAll<T>(includeInactive);

    internal virtual void DestroyNow() => isDestroyed = true;
}
