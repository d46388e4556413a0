using System.Reflection;

namespace Hexbanner.Engine;

/// <summary>
/// Marks a static method without parameters that looks for faults in content and returns them, a line each
/// (<see cref="IEnumerable{T}"/> of texts). Errors that are logged meanwhile are faults too.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CheckAttribute(string name) : Attribute
{
    public string name { get; } = name;
}

public sealed record Check(string name, Func<IEnumerable<string>> find)
{
    /// <summary>The faults, found in a world of its own.</summary>
    public List<string> Run()
    {
        var (faults, output) = (new List<string>(), Log.output);
        Log.output = (level, text) =>
        {
            if (level == LogLevel.Error)
                faults.Add(text);
        };
        try
        {
            World.Reset();
            foreach (var fault in find())
                faults.Add(fault);
            World.Reset();
        }
        catch (Exception error)
        {
            faults.Add(error.ToString());
        }
        finally
        {
            Log.output = output;
        }
        return faults;
    }

    /// <summary>Those of the engine and of other assemblies, by name.</summary>
    public static List<Check> FindAll(params Assembly[] assemblies) =>
    [
        .. MarkedMethods.Find<CheckAttribute>([typeof(Check).Assembly, .. assemblies])
            .Select(found => new Check(found.Mark.name, found.Method.CreateDelegate<Func<IEnumerable<string>>>()))
            .OrderBy(check => check.name, StringComparer.Ordinal),
    ];
}
