using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.Loader;

namespace Hexbanner.Workbench;

/// <summary>
/// A separate instance of the game in this process. Its assemblies are loaded again in a load context of their own, so static
/// fields aren't shared. Only types of the .NET class library can be passed between instances.
/// </summary>
public sealed class Device
{
    private readonly Assembly copy;
    private readonly Dictionary<MethodInfo, Delegate> known = [];

    public Device(string name) => copy = new Games(name).LoadFromAssemblyPath(typeof(Device).Assembly.Location);

    /// <summary>Runs a static lambda in this instance of the game.</summary>
    public T Run<T>(Func<T> action) => Find(action)();

    public T Run<TArgument, T>(Func<TArgument, T> action, TArgument argument) => Find(action)(argument);

    public void Run(Action action) => Find(action)();

    public void Run<TArgument>(Action<TArgument> action, TArgument argument) => Find(action)(argument);

    /// <summary>Finds the same method in the copy of this assembly.</summary>
    private TDelegate Find<TDelegate>(TDelegate action) where TDelegate : Delegate
    {
        if (known.TryGetValue(action.Method, out var found))
            return (TDelegate)found;
        var method = (MethodInfo)copy.ManifestModule.ResolveMethod(action.Method.MetadataToken)!;
        var target = method.IsStatic ? null : RuntimeHelpers.GetUninitializedObject(method.DeclaringType!);
        var made = method.CreateDelegate<TDelegate>(target);
        known.Add(action.Method, made);
        return made;
    }

    private sealed class Games(string name) : AssemblyLoadContext(name)
    {
        protected override Assembly? Load(AssemblyName assemblyName)
        {
            var path = Path.Combine(Path.GetDirectoryName(typeof(Device).Assembly.Location)!, assemblyName.Name + ".dll");
            return assemblyName.Name!.StartsWith("Hexbanner.", StringComparison.Ordinal) && File.Exists(path)
                ? LoadFromAssemblyPath(path)
                : null;
        }
    }
}
