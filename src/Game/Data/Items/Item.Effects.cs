namespace Hexbanner;

public partial class Item
{
    /// <summary>The effects returned by the last query.</summary>
    public List<ItemEffect> _effects = [];

    /// <summary>The item's effects on stacks at a level.</summary>
    public List<ItemEffect> GetEffects(int level) => _effects = FilterEffects(GetComponents<ItemEffect>(), level, false);

    /// <summary>The effects at a level; with <paramref name="baseOnly"/> only the initial one, whatever the level.</summary>
    public static List<ItemEffect> FilterEffects(List<ItemEffect> effects, int level, bool baseOnly)
    {
        if (!baseOnly)
            return effects.FindAll(effect => effect.activatableLevelFrom <= level && level <= effect.activatableLevelTo);
        return effects.MinBy(effect => effect.activatableLevelFrom) is { } first ? [first] : [];
    }

    public string GetDescriptionItemEffects(int level, bool baseOnly)
    {
        _effects = FilterEffects(GetComponents<ItemEffect>(), level, baseOnly);
        return string.Join('\n', _effects.Select(effect => effect.GetDescription()));
    }

    /// <summary>The next effect that upgrades unlock, with its level; -1 when there is none.</summary>
    public string GetNextEffectDescription(int level, out int nextLevel)
    {
        var next = GetComponents<ItemEffect>().OrderBy(effect => effect.activatableLevelFrom)
            .FirstOrDefault(effect => effect.activatableLevelFrom >= level + 1);
        nextLevel = next is null ? -1 : next.activatableLevelFrom;
        return next is null ? "" : next.GetDescription();
    }
}
