using System.Reflection;

namespace Hexbanner;

/// <summary>
/// The fields that data files can set: the public fields of a class without those of the engine. A leading underscore is omitted
/// if that name is free.
/// </summary>
internal static class ContentFields
{
    private static readonly Dictionary<Type, Dictionary<string, FieldInfo>> known = [];

    public static Dictionary<string, FieldInfo> Of(Type type)
    {
        if (known.TryGetValue(type, out var fields))
            return fields;
        fields = [];
        for (var at = type; at is not null && at.Assembly != typeof(Component).Assembly; at = at.BaseType)
            foreach (var field in at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly))
                if (type.IsValueType || !field.IsInitOnly)
                    fields.TryAdd(field.Name, field);
        foreach (var (name, field) in fields.ToArray())
            if (name.StartsWith('_'))
                fields.TryAdd(name[1..], field);
        return known[type] = fields;
    }
}
