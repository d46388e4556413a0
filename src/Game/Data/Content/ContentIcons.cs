namespace Hexbanner;

/// <summary>Icons are named like what they show, so data files only name the exceptions.</summary>
internal static class ContentIcons
{
    public static void AddTo(ContentObject made)
    {
        if (made.type == typeof(CreatureMetadata))
            Add(made, "iconSpriteBundle", "Creatures", made.outer!.name!);
        else if (made.FindText("className") is not { } name)
            return;
        else if (made.type.IsSubclassOf(typeof(CreatureAction)))
            Add(made, "iconSpriteBundle", "Abilities", name);
        else if (made.type.IsSubclassOf(typeof(DescribedEffectBuilder)))
            Add(made, "iconBundle", "Effects", "effect_" + name);
    }

    /// <summary>What has no icon has no bundle either: then screens don't speak of it.</summary>
    private static void Add(ContentObject made, string bundleKey, string bundle, string sprite)
    {
        made.AddDefault(bundleKey, () => new ContentAsset(() =>
            QvSpriteBundle.Load(bundle) is { } found && found.FindAnimation(sprite, out _) ? found : null));
        made.AddDefault("iconSprite", () => new ContentConstant(sprite));
    }
}
