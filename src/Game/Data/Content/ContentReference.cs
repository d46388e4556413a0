namespace Hexbanner;

/// <summary>
/// Another object of the same definition, by its path: "effects[0].effect" is looked for in the object where
/// the reference stands, then in the one around it, and so on.
/// </summary>
internal sealed class ContentReference(string path, Type type, ContentObject from, int line) : ContentValue
{
    private ContentValue? target;

    public override object? Make(ContentMaking making) => target!.Make(making);

    /// <summary>Finds the object; called when the whole definition has been read.</summary>
    public void Resolve(string file)
    {
        var keys = path.Split(['.', '[', ']'], StringSplitOptions.RemoveEmptyEntries);
        ContentValue? at = from;
        while (at is ContentObject around && around.Find(keys[0]) is null)
            at = around.outer;
        foreach (var key in keys)
            at = at switch
            {
                ContentObject inner => inner.Find(key),
                ContentArray list when int.TryParse(key, out var index) => list.items.ElementAtOrDefault(index),
                _ => null,
            };
        if (at is ContentObject found && found.type.IsAssignableTo(type))
            found.isShared = true;
        else if (at is not ContentAsset)
            throw new ContentException(file, line, $"there is no {type.Name} at \"{path}\"");
        target = at;
    }
}
