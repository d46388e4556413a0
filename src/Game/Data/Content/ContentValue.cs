using System.Collections;

namespace Hexbanner;

/// <summary>
/// A value as a data file describes it. Files are read once; what they describe is made again for every
/// copy of a template, so that no battle sees what another one wrote.
/// </summary>
internal abstract class ContentValue
{
    public abstract object? Make(ContentMaking making);
}

/// <summary>One template in the making: where its components go, and those that others refer to.</summary>
internal sealed class ContentMaking(GameObject place)
{
    public GameObject place = place;
    public readonly Dictionary<ContentObject, object> shared = [];

    /// <summary>Finds an object of the scene by its class and name, for data that describes a part of one.</summary>
    public Func<Type, string, Component?>? find;
}

/// <summary>A number, text or other value that nobody can change.</summary>
internal sealed class ContentConstant(object value) : ContentValue
{
    public object value { get; } = value;

    public override object Make(ContentMaking making) => value;
}

internal sealed class ContentArray(Type itemType, ContentValue[] items) : ContentValue
{
    public ContentValue[] items { get; } = items;

    public override object Make(ContentMaking making)
    {
        var made = Array.CreateInstance(itemType, items.Length);
        for (var i = 0; i < items.Length; i++)
            made.SetValue(items[i].Make(making), i);
        return made;
    }
}

internal sealed class ContentList(Type listType, ContentValue[] items) : ContentValue
{
    public override object Make(ContentMaking making)
    {
        var made = (IList)Activator.CreateInstance(listType)!;
        foreach (var item in items)
            made.Add(item.Make(making));
        return made;
    }
}

/// <summary>Something that exists once and that all copies share, such as a picture bundle.</summary>
internal sealed class ContentAsset(Func<EngineObject?> load) : ContentValue
{
    private readonly Lazy<EngineObject?> asset = new(load);

    public override EngineObject? Make(ContentMaking making) => asset.Value;
}

/// <summary>A component of another template.</summary>
internal sealed class ContentTemplate(string path, Type type, ContentException missing) : ContentValue
{
    public override Component Make(ContentMaking making) =>
        ContentLibrary.Find(path)?.GetComponent(type) ?? throw missing;
}

/// <summary>A text in the language that the player has chosen when the object is made.</summary>
internal sealed class ContentText(string key) : ContentValue
{
    public override object Make(ContentMaking making) => Localization.GetMessage(key);
}

/// <summary>Something in the scene for which the object is made.</summary>
internal sealed class ContentSceneObject(Type type, string name, ContentException missing) : ContentValue
{
    public override Component Make(ContentMaking making) => making.find?.Invoke(type, name) ?? throw missing;
}
