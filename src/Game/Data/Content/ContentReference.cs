namespace Hexbanner;

/// <summary>
/// A reference to another object of the same definition. A path such as "effects[0].effect" is searched in the object that
/// contains the reference, then in its parents; the class name of a parent refers to that parent.
/// </summary>
internal sealed class ContentReference(string path, Type type, ContentObject from, int line) : ContentValue
{
    private ContentValue? target;

    public override object? Make(InstantiationContext context) => target!.Make(context);

    /// <summary>Finds the object; called when the whole definition has been read.</summary>
    public void Resolve(string file)
    {
        var keys = path.Split(['.', '[', ']'], StringSplitOptions.RemoveEmptyEntries);
        for (var around = from; around is not null && target is null; around = around.outer)
            target = around.type.Name == path ? around : Follow(around, keys);
        if (target is ContentObject found && found.type.IsAssignableTo(type))
            found.isShared = true;
        else if (target is not ContentAsset)
            throw new ContentException(file, line, $"there is no {type.Name} at \"{path}\"");
    }

    private ContentValue? Follow(ContentObject start, string[] keys)
    {
        ContentValue? at = start;
        foreach (var key in keys)
            at = at switch
            {
                ContentObject inner => inner.Find(key),
                ContentArray list when int.TryParse(key, out var index) => list.items.ElementAtOrDefault(index),
                _ => null,
            };
        return at is ContentReference ? null : at;
    }
}
