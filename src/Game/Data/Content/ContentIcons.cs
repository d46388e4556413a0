namespace Hexbanner;

/// <summary>Finds icons by naming convention, so that data files only contain exceptions.</summary>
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
            AddToEffect(made, name);
    }

    /// <summary>An effect with the same name as its ability also gets its icon.</summary>
    private static void AddToEffect(ContentObject made, string name)
    {
        var ability = made.outer;
        while (ability is not null && ability.FindText("className") != name)
            ability = ability.outer;
        Add(made, "iconBundle", ability is null ? "Effects" : "Abilities", ability is null ? "effect_" + name : name);
    }

    private static void Add(ContentObject made, string key, string bundle, string sprite)
    {
        made.AddDefault(key, () => new ContentAsset(() => QvSpriteBundle.Load(bundle)));
        made.AddDefault("iconSprite", () => new ContentConstant(sprite));
    }
}
