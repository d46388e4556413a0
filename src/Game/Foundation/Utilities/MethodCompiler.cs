using System.Reflection;
using System.Runtime.CompilerServices;

namespace Hexbanner;

/// <summary>Runs the JIT compiler on another thread for code that will be needed soon, so that its first use isn't slow.</summary>
internal static class MethodCompiler
{
    private const BindingFlags All = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static
        | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>Compiles the methods of these types, of the types derived from them, and of all types nested in them.</summary>
    public static void Compile(params Type[] types) => System.Threading.Tasks.Task.Run(() =>
    {
        foreach (var type in typeof(MethodCompiler).Assembly.GetTypes())
            if (!type.IsAssignableTo(typeof(Delegate)) && Array.Exists(types, OutermostOf(type).IsAssignableTo))
                foreach (var method in type.GetMethods(All).Concat<MethodBase>(type.GetConstructors(All)))
                    if (!method.ContainsGenericParameters && !method.IsAbstract)
                        RuntimeHelpers.PrepareMethod(method.MethodHandle);
    });

    private static Type OutermostOf(Type type) => type.DeclaringType is { } outer ? OutermostOf(outer) : type;
}
