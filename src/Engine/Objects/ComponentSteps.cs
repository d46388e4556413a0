/*
 * Works out by reflection which lifecycle callbacks a component class overrides, once per class,
 * and keeps the answer as a set of bits. GameObject.Add stores that set in the component's
 * lifeSteps, and UpdateList.Add tests it, so a component without the matching override never
 * enters that list.
 */
using System.Reflection;

namespace Hexbanner.Engine;

/// <summary>The lifecycle callbacks that a component class overrides, so that the others are never called.</summary>
[Flags]
internal enum ComponentSteps
{
    None = 0,
    /// <summary>
    /// Each step has its own bit, so that steps combine with | and are tested with &amp;; Start and
    /// Frame together give 3.
    /// </summary>
    Start = 1,
    Frame = 2,
    Late = 4,
    AfterLate = 8,
    Created = 16,
    Enabled = 32,
    Disabled = 64,
    Destroyed = 128,
}

internal static class ComponentStepsOf
{
    private static readonly Dictionary<Type, ComponentSteps> known = [];

    public static ComponentSteps Type(Type type)
    {
        if (known.TryGetValue(type, out var steps))
            return steps;
        steps = Overridden(type, nameof(Component.WhenStarted), ComponentSteps.Start)
            | Overridden(type, nameof(Component.EachFrame), ComponentSteps.Frame)
            | Overridden(type, nameof(Component.LateInFrame), ComponentSteps.Late)
            | Overridden(type, nameof(Component.AfterLateInFrame), ComponentSteps.AfterLate)
            | Overridden(type, nameof(Component.WhenCreated), ComponentSteps.Created)
            | Overridden(type, nameof(Component.WhenEnabled), ComponentSteps.Enabled)
            | Overridden(type, nameof(Component.WhenDisabled), ComponentSteps.Disabled)
            | Overridden(type, nameof(Component.WhenDestroyed), ComponentSteps.Destroyed);
        known[type] = steps;
        return steps;
    }

    private static ComponentSteps Overridden(Type type, string method, ComponentSteps step)
    {
        const BindingFlags anyInstance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        var found = type.GetMethod(method, anyInstance, System.Type.EmptyTypes)!;
        // GetMethod returns the most derived version, so Component as the declaring type means
        // that no class below it overrides the callback.
        return found.DeclaringType == typeof(Component) ? ComponentSteps.None : step;
    }
}
