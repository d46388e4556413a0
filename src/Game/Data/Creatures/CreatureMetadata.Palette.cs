namespace Hexbanner;

public sealed partial class CreatureMetadata
{
    private static CreatureMetadata[]? palette;

    /// <summary>The definition of a creature class, or null for an unknown or empty name.</summary>
    public static CreatureMetadata? Find(string? name)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        return Array.Find(EnsurePalette(), definition => definition.className == name);
    }

    public static CreatureMetadata[] EnsurePalette() => palette ??= LoadPalette();

    private static CreatureMetadata[] LoadPalette() => throw new NotImplementedException();
}
