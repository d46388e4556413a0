using System.Reflection;

namespace Hexbanner;

/// <summary>A component, or a plain object or record, with the fields that a file gives it.</summary>
internal sealed class ContentObject(Type type, ContentObject? outer, string? name) : ContentValue
{
    private readonly List<(string Key, FieldInfo Field, ContentValue Value)> fields = [];

    /// <summary>What stands beside a component on its object.</summary>
    public ContentArray? components;

    public Type type { get; } = type;

    /// <summary>The object in which this one stands.</summary>
    public ContentObject? outer { get; } = outer;

    public string? name { get; } = name;

    /// <summary>Set when others refer to it: then each copy of the template holds it once.</summary>
    public bool isShared;

    public bool Has(FieldInfo field) => fields.Exists(known => known.Field == field);

    public void Add(string key, FieldInfo field, ContentValue value) => fields.Add((key, field, value));

    /// <summary>Gives a field a value that the file has left out.</summary>
    public void AddDefault(string key, Func<ContentValue> value)
    {
        if (ContentFields.Of(type).TryGetValue(key, out var field) && !Has(field))
            Add(key, field, value());
    }

    public string? FindText(string key) => (Find(key) as ContentConstant)?.value as string;

    public ContentValue? Find(string key) => fields.Find(field => field.Key == key).Value;

    /// <summary>What makes the same with less work: a record of constants is a constant itself.</summary>
    public ContentValue Simplified()
    {
        if (type.IsValueType && fields.TrueForAll(field => field.Value is ContentConstant))
            return new ContentConstant(Make(null!));
        // A component with a name is an object of its own, such as a trap that will be copied onto the field.
        return outer is not null && name is not null ? new ContentAsset(MakeTemplate) : this;
    }

    public override object Make(ContentMaking making)
    {
        if (isShared && making.shared.TryGetValue(this, out var known))
            return known;
        var made = Activator.CreateInstance(type == typeof(Creature) ? ContentLibrary.creatureClass : type, true)!;
        if (isShared)
            making.shared[this] = made;
        if (made is Component component)
            return Fill(component, making);
        foreach (var (_, field, value) in fields)
            field.SetValue(made, value.Make(making));
        return made;
    }

    private Component Fill(Component component, ContentMaking making)
    {
        var place = making.place;
        // Each ability has an object of its own: what describes it is looked for there.
        if (component is ActionBase && outer is { outer: null })
            making.place = new GameObject(type.Name, place.transform);
        making.place.Add(component);
        foreach (var (_, field, value) in fields)
            field.SetValue(component, value.Make(making));
        components?.Make(making);
        making.place = place;
        return component;
    }

    private Component MakeTemplate() => Templates.Of(() =>
    {
        var made = (Component)Make(new ContentMaking(new GameObject(name!)));
        if (made is Placeable thing && ContentLibrary.showsCreatures)
            PlaceableDresser.Dress(thing);
        return made;
    });
}
