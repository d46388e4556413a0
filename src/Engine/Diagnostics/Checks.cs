using System.Reflection;

namespace Hexbanner.Engine;

/// <summary>
/// Marks a static method without parameters that validates content and returns the errors, one line each (an <see
/// cref="IEnumerable{T}"/> of strings). Errors logged meanwhile count too.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CheckAttribute(string name) : Attribute
{
    public string name { get; } = name;
}

public sealed record Check(string name, Func<IEnumerable<string>> find)
{
    /// <summary>Runs the check in a new world and returns the errors.</summary>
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

    /// <summary>The checks of the engine and of the given assemblies, sorted by name.</summary>
    public static List<Check> FindAll(params Assembly[] assemblies) =>
    [
        .. AttributedMethods.Find<CheckAttribute>([typeof(Check).Assembly, .. assemblies])
            .Select(found => new Check(found.Mark.name, found.Method.CreateDelegate<Func<IEnumerable<string>>>()))
            .OrderBy(check => check.name, StringComparer.Ordinal),
    ];
}
