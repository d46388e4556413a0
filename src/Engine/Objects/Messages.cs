using System.Collections;
using System.Reflection;

namespace Hexbanner.Engine;

/// <summary>Calls methods of components by name, as timelines, buttons and map scripts do.</summary>
public static class Messages
{
    private static readonly Dictionary<(Type, string), MethodInfo?> known = [];

    /// <summary>The method for a message name: an instance method with at most one parameter.</summary>
    public static MethodInfo? Find(Type type, string method)
    {
        if (known.TryGetValue((type, method), out var found))
            return found;
        const BindingFlags own =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        for (var at = type; at is not null && found is null; at = at.BaseType)
            found = Array.Find(at.GetMethods(own), m => m.Name == method && m.GetParameters().Length <= 1);
        known[(type, method)] = found;
        return found;
    }

    /// <summary>False when the component has no such method. An exception is logged, not thrown.</summary>
    public static bool Call(Component component, string method, object? argument)
    {
        if (component.isDestroyed || Find(component.GetType(), method) is not { } found)
            return false;
        try
        {
            Invoke(component, found, argument);
        }
        catch (Exception error)
        {
            Log.Exception(error, component);
        }
        return true;
    }

    internal static IEnumerator CallRoutine(Component component, string method, object? argument)
    {
        var found = Find(component.GetType(), method)
            ?? throw new MissingMethodException(component.GetType().Name, method);
        return Invoke(component, found, argument) as IEnumerator ?? EmptyRoutine();
    }

    private static IEnumerator EmptyRoutine()
    {
        yield break;
    }

    private static object? Invoke(Component component, MethodInfo method, object? argument)
    {
        object?[] arguments = method.GetParameters().Length == 0 ? [] : [argument];
        return method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, arguments, null);
    }
}
