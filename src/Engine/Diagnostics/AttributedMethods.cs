using System.Reflection;

namespace Hexbanner.Engine;

/// <summary>Finds static methods by their attribute, so that no lists have to be maintained.</summary>
public static class AttributedMethods
{
    private const BindingFlags AnyStatic = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    public static IEnumerable<(T Mark, MethodInfo Method)> Find<T>(params Assembly[] assemblies) where T : Attribute
    {
        foreach (var assembly in assemblies)
            foreach (var type in assembly.GetTypes())
                foreach (var method in type.GetMethods(AnyStatic))
                    if (method.GetCustomAttribute<T>() is { } mark)
                        yield return (mark, method);
    }
}
