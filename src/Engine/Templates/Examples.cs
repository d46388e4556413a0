using System.Reflection;

namespace Hexbanner.Engine;

/// <summary>Marks a static method that shows a screen, popup or picture with sample data, for the workbench and tests.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ExampleAttribute(string name) : Attribute
{
    public string name { get; } = name;
}

public static class Examples
{
    private static readonly SortedDictionary<string, Action> known = new(StringComparer.Ordinal);

    public static IReadOnlyDictionary<string, Action> all => known;

    public static void AddFrom(Assembly assembly)
    {
        foreach (var (example, method) in MarkedMethods.Find<ExampleAttribute>(assembly))
            known.Register(example.name, method.CreateDelegate<Action>());
    }

    /// <summary>Every example lives for two seconds; what it logs as an error is a fault.</summary>
    [Check("examples")]
    private static IEnumerable<string> Check()
    {
        foreach (var build in known.Values)
        {
            build();
            HeadlessHost.RunSeconds(2);
            World.Reset();
        }
        return [];
    }
}
