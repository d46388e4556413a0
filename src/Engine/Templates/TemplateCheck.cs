/*
 * Inspects the components of each registered template for empty references and for timeline calls
 * that no component answers, then brings a copy to life. Run walks the paths in sorted order and
 * passes on what FindErrors finds, which in turn asks IsLeftEmpty about each public field.
 * Messages are yielded lazily, so a template is instantiated only after the caller has taken its
 * faults.
 */
using System.Reflection;

namespace Hexbanner.Engine;

/// <summary>Builds every template and checks what the compiler can't see.</summary>
internal static class TemplateCheck
{
    private static readonly NullabilityInfoContext nullability = new();

    [Check("templates")]
    private static IEnumerable<string> Run()
    {
        foreach (var path in Templates.paths)
        {
            if (Templates.Load(path) is not { } template)
                continue;
            // A template object stays inactive, so without includeInactive its components would be
            // skipped.
            foreach (var component in template.GetComponentsInChildren<Component>(includeInactive: true))
                foreach (var fault in FindErrors(component))
                    yield return $"{path}: {fault}";
            // Calls the template's function again and activates the result; the inspected object
            // itself stays parked.
            EngineObject.Instantiate(template);
            HeadlessHost.Run(2);
            World.Reset();
        }
    }

    private static IEnumerable<string> FindErrors(Component component)
    {
        var place = $"{component.GetType().Name} of \"{component.gameObject.path}\"";
        // Inherited public fields are included, private fields and properties are not.
        foreach (var field in component.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public))
            if (IsLeftEmpty(field, component))
                yield return $"{place} has no {field.Name}";
        if (component is Timeline timeline)
            foreach (var method in timeline.calledMethods)
                if (!timeline.GetComponents<Component>().Exists(other => Messages.Find(other.GetType(), method) is not null))
                    yield return $"{place} calls {method}, which no component has";
    }

    /// <summary>
    /// Templates set the references between components; fields that are set at run time are marked as nullable.
    /// </summary>
    private static bool IsLeftEmpty(FieldInfo field, Component component) =>
        field.FieldType.IsAssignableTo(typeof(EngineObject))
        && field.GetValue(component) is null
        && nullability.Create(field).ReadState == NullabilityState.NotNull;
}
