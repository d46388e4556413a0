using System.Reflection;

namespace Hexbanner;

/// <summary>A component, object or record, with the field values defined by a file.</summary>
internal sealed class ContentObject(Type type, ContentObject? outer, string? name) : ContentValue
{
    private readonly List<(string Key, FieldInfo Field, ContentValue Value)> fields = [];

    /// <summary>Further components on the same game object.</summary>
    public ContentArray? components;

    public Type type { get; } = type;

    /// <summary>The object that contains this one.</summary>
    public ContentObject? outer { get; } = outer;

    public string? name { get; } = name;

    /// <summary>Set when other objects refer to it: each instance of the template then contains it only once.</summary>
    public bool isShared;

    public bool Has(FieldInfo field) => fields.Exists(known => known.Field == field);

    public void Add(string key, FieldInfo field, ContentValue value) => fields.Add((key, field, value));

    /// <summary>Sets the default for a field that the file omits.</summary>
    public void AddDefault(string key, Func<ContentValue> value)
    {
        if (ContentFields.Of(type).TryGetValue(key, out var field) && !Has(field))
            Add(key, field, value());
    }

    public string? FindText(string key) => (Find(key) as ContentConstant)?.value as string;

    public ContentValue? Find(string key) => fields.Find(field => field.Key == key).Value;

    /// <summary>An equivalent value that is cheaper to instantiate: a record of constants is itself a constant.</summary>
    public ContentValue Simplified()
    {
        if (type.IsValueType && fields.TrueForAll(field => field.Value is ContentConstant))
            return new ContentConstant(Make(null!));
        // A named component is a template of its own, such as a trap that is later placed on the field.
        return outer is not null && name is not null ? new ContentAsset(MakeTemplate) : this;
    }

    public override object Make(InstantiationContext context)
    {
        if (isShared && context.shared?.TryGetValue(this, out var known) == true)
            return known;
        var made = Activator.CreateInstance(type == typeof(Creature) ? ContentLibrary.creatureClass : type, true)!;
        if (isShared)
            (context.shared ??= [])[this] = made;
        if (made is Component component)
            return Fill(component, context);
        foreach (var (_, field, value) in fields)
            field.SetValue(made, value.Make(context));
        return made;
    }

    private Component Fill(Component component, InstantiationContext context)
    {
        var place = context.place;
        // Each ability has its own game object, where its description is looked up.
        if (component is ActionBase && outer is { outer: null })
            context.place = new GameObject(type.Name, place.transform);
        context.place.Add(component);
        foreach (var (_, field, value) in fields)
            field.SetValue(component, value.Make(context));
        components?.Make(context);
        context.place = place;
        return component;
    }

    private Component MakeTemplate() => Templates.Of(() =>
    {
        var made = (Component)Make(new InstantiationContext(new GameObject(name!)));
        if (made is Placeable thing && ContentLibrary.showsCreatures)
            PlaceableVisuals.AddTo(thing);
        return made;
    });
}
