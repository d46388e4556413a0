// The balance effects of duels, until they land themselves: delete this file then.
namespace Hexbanner;

/// <summary>
/// Ties one balance rule to the effect system without acting on stacks itself: the numbers sit in
/// public read-only fields.
/// </summary>
public abstract class PvpEffectBase(int effType, int attr, float factor) : CreatureStackEffect
{
    /// <summary>
    /// Item order is effect type, attribute, factor. Each derived class passes its first three
    /// arguments through to here unchanged.
    /// </summary>
    public readonly (int, int, float) rule = (effType, attr, factor);
    public override string? id => null;
    public override bool isActive => true;
    public override CreatureStackEffectType type => CreatureStackEffectType.Mechanics;
    /// <summary>
    /// False for every stack. The method isn't virtual, so a derived class can't override it.
    /// </summary>
    public bool CanAffect(CreatureStack stack) => false;
}

public sealed class PvpEffectClass(int t, int a, float f, int p, int minLevel, int maxLevel) : PvpEffectBase(t, a, f)
{
    public readonly (int, int, int) classes = (p, minLevel, maxLevel);
}

public sealed class PvpEffectCreature(int t, int a, float f, string? id) : PvpEffectBase(t, a, f)
{
    public readonly string? creature = id;
}

public sealed class PvpEffectFaction(int t, int a, float f, int faction, int minLevel, int maxLevel) : PvpEffectBase(t, a, f)
{
    public readonly (int, int, int) factions = (faction, minLevel, maxLevel);
}

public sealed class PvpEffectCreatureList(int t, int a, float f, string[] id) : PvpEffectBase(t, a, f)
{
    /// <summary>
    /// Holds the caller's array itself, not a copy, so a later change to its elements shows here
    /// too.
    /// </summary>
    public readonly string[] creatures = id;
}
