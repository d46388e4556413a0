using System.Reflection;

namespace Hexbanner.Engine;

/// <summary>Marks a static method without parameters that builds the objects of a resource path.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class TemplateAttribute(string path) : Attribute
{
    public string path { get; } = path;
}

/// <summary>The function that builds a template object; called again for every instance.</summary>
internal sealed class TemplateBuild(Func<EngineObject> build)
{
    public Func<EngineObject> build { get; } = build;
}

/// <summary>
/// Templates are functions that build a new object hierarchy. A template object is an inactive instance: it can be read, and <see
/// cref="EngineObject.Instantiate{T}(T)"/> calls its function again and returns the new counterpart of its argument. Therefore
/// changes to one instance never affect another.
/// </summary>
public static class Templates
{
    private static readonly Dictionary<string, Func<EngineObject>> builders = [];
    private static readonly Dictionary<string, GameObject> prototypes = [];
    private static int buildDepth;

    internal static bool isBuilding => buildDepth > 0;

    /// <summary>All paths in sorted order, so that "load everything in a folder" is deterministic.</summary>
    public static IEnumerable<string> paths => builders.Keys.Order(StringComparer.Ordinal);

    /// <summary>Registers the methods marked with <see cref="TemplateAttribute"/>.</summary>
    public static void AddFrom(Assembly assembly)
    {
        foreach (var (template, method) in AttributedMethods.Find<TemplateAttribute>(assembly))
            Add(template.path, method.CreateDelegate<Func<EngineObject>>());
    }

    public static void Add(string path, Func<EngineObject> build) => builders.Register(path, build);

    public static bool Has(string path) => builders.ContainsKey(path);

    /// <summary>The template object with a path, or null.</summary>
    public static GameObject? Load(string path)
    {
        if (prototypes.TryGetValue(path, out var known))
            return known;
        if (!builders.TryGetValue(path, out var build))
            return null;
        return prototypes[path] = ObjectOf(Of(build));
    }

    public static T? Load<T>(string path) where T : class => Load(path)?.GetComponent<T>();

    /// <summary>Creates a template object from a function, for fields whose value is instantiated later.</summary>
    public static T Of<T>(Func<T> build) where T : EngineObject
    {
        var origin = new TemplateBuild(build);
        return (T)Build(origin, -1);
    }

    /// <summary>
    /// Creates active objects even while a template is being built; for singletons that are created at their first use.
    /// </summary>
    public static T Outside<T>(Func<T> make)
    {
        var depth = buildDepth;
        buildDepth = 0;
        try
        {
            return make();
        }
        finally
        {
            buildDepth = depth;
        }
    }

    internal static T Instantiate<T>(T original, Transform? parent, Vector3? position = null, float? angle = null)
        where T : EngineObject
    {
        if (original.origin is not { } origin)
            throw new InvalidOperationException(
                $"\"{original.name}\" was not built by a template, so it can't be copied: make it with Templates.Of.");
        var copy = Build(origin, original.originIndex);
        var copied = ObjectOf(copy);
        copied.transform.Detach();
        if (position is { } place)
            copied.transform.localPosition = parent is null ? place : parent.InverseTransformPoint(place);
        if (angle is { } turn)
            copied.transform.localAngle = turn;
        Release(copied, parent);
        return (T)copy;
    }

    /// <summary>Activates a hierarchy that was built as a template.</summary>
    private static void Release(GameObject copied, Transform? parent)
    {
        if (parent is not null)
        {
            copied.transform.SetParent(parent, false);
            return;
        }
        if (isBuilding)
            return;
        copied.isParked = false;
        World.roots.Add(copied);
        copied.RefreshActivity();
    }

    /// <summary>Calls a template's function and returns the object with the given index, or the function's result.</summary>
    private static EngineObject Build(TemplateBuild origin, int wanted)
    {
        EngineObject made;
        buildDepth++;
        try
        {
            made = origin.build();
        }
        finally
        {
            buildDepth--;
        }
        var next = 0;
        var found = Number(ObjectOf(made), origin, wanted, ref next);
        return wanted < 0 ? made : found!;
    }

    private static EngineObject? Number(GameObject at, TemplateBuild origin, int wanted, ref int next)
    {
        var found = Mark(at, origin, wanted, ref next);
        foreach (var component in at.allComponents)
            found = Mark(component, origin, wanted, ref next) ?? found;
        for (var i = 0; i < at.transform.childCount; i++)
            found = Number(at.transform.GetChild(i).gameObject, origin, wanted, ref next) ?? found;
        return found;
    }

    private static EngineObject? Mark(EngineObject value, TemplateBuild origin, int wanted, ref int next)
    {
        value.origin = origin;
        value.originIndex = next++;
        return value.originIndex == wanted ? value : null;
    }

    private static GameObject ObjectOf(EngineObject value) => value switch
    {
        GameObject gameObject => gameObject,
        Component component => component.gameObject,
        Transform transform => transform.gameObject,
        _ => throw new InvalidOperationException($"A template builds objects, not a {value.GetType().Name}."),
    };

    internal static void Reset() => prototypes.Clear();
}
