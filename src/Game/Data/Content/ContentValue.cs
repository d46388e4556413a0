using System.Collections;

namespace Hexbanner;

/// <summary>
/// A value described by a data file. Files are read once, but values are created again for every instance of a template, so that
/// battles can't influence each other.
/// </summary>
internal abstract class ContentValue
{
    public abstract object? Make(InstantiationContext context);
}

/// <summary>The state while a template is instantiated: its game object, and the components to which others refer.</summary>
internal sealed class InstantiationContext(GameObject place)
{
    public GameObject place = place;

    /// <summary>What is made only once for this copy; null until there is something.</summary>
    public Dictionary<ContentObject, object>? shared;

    /// <summary>Finds an object of the scene by class and name, for data that describes a part of a scene.</summary>
    public Func<Type, string, Component?>? find;
}

/// <summary>An immutable value such as a number or a text.</summary>
internal sealed class ContentConstant(object value) : ContentValue
{
    public object value { get; } = value;

    public override object Make(InstantiationContext context) => value;
}

internal sealed class ContentArray(Type itemType, ContentValue[] items) : ContentValue
{
    public ContentValue[] items { get; } = items;

    public override object Make(InstantiationContext context)
    {
        var made = Array.CreateInstance(itemType, items.Length);
        for (var i = 0; i < items.Length; i++)
            made.SetValue(items[i].Make(context), i);
        return made;
    }
}

internal sealed class ContentList(Type listType, ContentValue[] items) : ContentValue
{
    public override object Make(InstantiationContext context)
    {
        var made = (IList)Activator.CreateInstance(listType)!;
        foreach (var item in items)
            made.Add(item.Make(context));
        return made;
    }
}

/// <summary>A shared asset such as a sprite bundle.</summary>
internal sealed class ContentAsset(Func<EngineObject?> load) : ContentValue
{
    private readonly Lazy<EngineObject?> asset = new(load);

    public override EngineObject? Make(InstantiationContext context) => asset.Value;
}

/// <summary>A component of another template.</summary>
internal sealed class ContentTemplate(string path, Type type, ContentException missing) : ContentValue
{
    public override Component Make(InstantiationContext context) =>
        ContentLibrary.Find(path)?.GetComponent(type) ?? throw missing;
}

/// <summary>A localized text, in the language selected at the time of instantiation.</summary>
internal sealed class ContentText(string key) : ContentValue
{
    public override object Make(InstantiationContext context) => Localization.GetMessage(key);
}

/// <summary>An object of the scene for which the value is instantiated.</summary>
internal sealed class ContentSceneObject(Type type, string name, ContentException missing) : ContentValue
{
    public override Component Make(InstantiationContext context) => context.find?.Invoke(type, name) ?? throw missing;
}
