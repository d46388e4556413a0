using System.Reflection;

namespace Hexbanner.Engine;

/// <summary>Marks a static method without parameters that fills an empty scene.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SceneAttribute(string name) : Attribute
{
    public string name { get; } = name;
}

/// <summary>A scene that is being loaded; yield it to wait for it.</summary>
public sealed class SceneLoad(string name) : IWaitable
{
    public string name { get; internal set; } = name;
    public bool isDone { get; internal set; }
    public float progress => isDone ? 1 : 0;
}

/// <summary>
/// Scenes are functions that create objects. Loading one at the end of a frame first destroys all objects except the persistent
/// ones.
/// </summary>
public static class Scenes
{
    private static readonly Dictionary<string, Action> builders = [];
    private static readonly Dictionary<string, Action> replaced = [];
    private static SceneLoad? next;

    public static string current { get; private set; } = "";

    /// <summary>The scene's objects weren't updated yet, so most of them can't be rendered.</summary>
    internal static bool isNew { get; set; }

    /// <summary>Fired when a scene was loaded, with its name.</summary>
    public static event Action<string>? loaded;

    public static IEnumerable<string> names => builders.Keys.Order(StringComparer.Ordinal);

    public static void AddFrom(Assembly assembly)
    {
        foreach (var (scene, method) in AttributedMethods.Find<SceneAttribute>(assembly))
            Add(scene.name, method.CreateDelegate<Action>());
    }

    public static void Add(string name, Action build) => builders.Register(name, build);

    /// <summary>Adds or replaces a scene until the next <see cref="World.Reset"/>: for tests and tools.</summary>
    public static void Replace(string name, Action build) => replaced[name] = build;

    public static bool Has(string name) => Find(name) is not null;

    private static Action? Find(string name) => replaced.GetValueOrDefault(name) ?? builders.GetValueOrDefault(name);

    /// <summary>Of several requests in one frame the last one counts, and all of them end with it.</summary>
    public static SceneLoad Load(string name)
    {
        if (!Has(name))
            Log.Error($"There is no scene \"{name}\".");
        next ??= new SceneLoad(name);
        next.name = name;
        return next;
    }

    internal static void ChangeIfAsked()
    {
        if (next is not { } load)
            return;
        next = null;
        if (Find(load.name) is { } build)
        {
            World.DestroyScene();
            Texture.ReleaseIdle();
            current = load.name;
            Build(build);
            isNew = true;
        }
        load.isDone = true;
        loaded?.Invoke(load.name);
    }

    /// <summary>After an exception the game continues with the objects created so far.</summary>
    private static void Build(Action build)
    {
        try
        {
            build();
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }

    internal static void Reset()
    {
        replaced.Clear();
        next = null;
        current = "";
        loaded = null;
    }
}
