using System.Reflection;

namespace Hexbanner.Engine;

/// <summary>Marks a static method that shows a screen, popup or image with sample data, for the workbench and tests.</summary>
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
        foreach (var (example, method) in AttributedMethods.Find<ExampleAttribute>(assembly))
            known.Register(example.name, method.CreateDelegate<Action>());
    }

    /// <summary>Runs every example for two seconds; logged errors are reported.</summary>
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
