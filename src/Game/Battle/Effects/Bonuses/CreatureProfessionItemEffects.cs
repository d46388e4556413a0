/*
 * Gives damage, defence or initiative to stacks whose creature has a listed profession and a level
 * in the given range. Both conditions sit in the base class, so the subclasses add only an amount
 * and its description. CanAffect must have accepted the stack before Affect runs, as Affect
 * doesn't check again.
 */
namespace Hexbanner;

/// <summary>An item's bonus for the creatures of some professions and levels.</summary>
public abstract class CreatureProfessionItemEffectBase : ItemEffect
{
    /// <summary>
    /// With this many entries the text speaks of all creatures, but CanAffect still goes through
    /// the array.
    /// </summary>
    private const int All = 4;

    /// <summary>
    /// An empty array matches no creature.
    /// </summary>
    public CreatureProfession[] professions = [];
    public int minLevel;
    public int maxLevel;

    public override bool CanAffect(CreatureStack? stack) =>
        stack != null && Array.IndexOf(professions, stack.creature.metadata.profession) >= 0
        && stack.creature.metadata.level.IsWithin(minLevel, maxLevel);

    protected string GetSelection()
    {
        // The titles are found by enum name, so a renamed profession needs its
        // "CreatureAttributes" message renamed too.
        var professionText = professions.Length == All
            ? Localization.GetMessage("CreatureFactionItemEffectBase.All")
            : string.Join(", ", professions.Select(one => Highlight(GetTitleType(one.ToString()))));
        // The levels are named even when the professions read as all, since they still restrict
        // the bonus.
        return professionText + GetLevelText(minLevel, maxLevel);
    }
}

public sealed class CreatureProfessionDamageItemEffect : CreatureProfessionItemEffectBase
{
    public int value;

    public override string GetDescription() => GetDamageText(value) + " " + GetSelection();

    public override void Affect(CreatureStack target, CreatureAttributes attributes) => AddDamage(attributes, value);
}

public sealed class CreatureProfessionDefenseItemEffect : CreatureProfessionItemEffectBase
{
    public int value;
    public CreatureDefenseItemEffectType type;

    public override string GetDescription() => GetDefenseText(type, value) + " " + GetSelection();

    public override void Affect(CreatureStack target, CreatureAttributes attributes) =>
        AddDefense(attributes, type, value);
}

public sealed class CreatureProfessionInitiativeItemEffect : CreatureProfessionItemEffectBase
{
    public int value;

    public override string GetDescription() => GetInitiativeText(value) + " " + GetSelection();

    public override void Affect(CreatureStack target, CreatureAttributes attributes) => attributes.initiative += value;
}
