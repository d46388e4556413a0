/*
 * Gives damage, defence or initiative to stacks whose creature belongs to a listed faction, in
 * some classes only within a level range. The base class decides by faction who gets the bonus and
 * words that choice; each subclass adds its amount and the matching description. CanAffect selects
 * the stacks, and Affect then changes the attributes without checking again.
 */
namespace Hexbanner;

/// <summary>An item's bonus for the creatures of some factions.</summary>
public abstract class CreatureFactionItemEffectBase : ItemEffect
{
    /// <summary>A bonus for this many factions is described as one for all creatures.</summary>
    private const int All = 4;

    /// <summary>
    /// An empty array matches no creature.
    /// </summary>
    public CreatureFaction[] faction = [];

    /// <summary>
    /// Replaces the side check of ItemEffect without calling it, so here the faction alone decides.
    /// </summary>
    public override bool CanAffect(CreatureStack? stack) =>
        stack != null && Array.IndexOf(faction, stack.creature.metadata.faction) >= 0;

    /// <summary>
    /// Only the number of entries is compared, not which factions they are. Two entries give the
    /// "Squads" text followed by both highlighted names with a comma between them. The enum names
    /// are part of the message keys, so renaming a faction changes the key that is looked up.
    /// </summary>
    protected string GetSelection() => faction.Length == All
        ? Localization.GetMessage("CreatureFactionItemEffectBase.All")
        : Localization.GetMessage("CreatureFactionItemEffectBase.Squads") + string.Join(", ",
            faction.Select(one => Highlight(Localization.GetMessage($"Factions.{one}.TitleGenitive"))));
}

public sealed class CreatureFactionDamageItemEffect : CreatureFactionItemEffectBase
{
    public int value;

    public override string GetDescription() => GetDamageText(value) + " " + GetSelection();

    public override void Affect(CreatureStack target, CreatureAttributes attributes) => AddDamage(attributes, value);
}

public sealed class CreatureFactionDamageLevelItemEffect : CreatureFactionItemEffectBase
{
    public int minLevel;
    public int maxLevel;
    public int value;

    public override string GetDescription() =>
        GetDamageText(value) + " " + GetSelection() + GetLevelText(minLevel, maxLevel);

    /// <summary>
    /// The base check is false for null and ends the condition there, so the level is read only
    /// from an existing stack.
    /// </summary>
    public override bool CanAffect(CreatureStack? stack) =>
        base.CanAffect(stack) && stack!.creature.metadata.level.IsWithin(minLevel, maxLevel);

    public override void Affect(CreatureStack target, CreatureAttributes attributes) => AddDamage(attributes, value);
}

public sealed class CreatureFactionDefenseItemEffect : CreatureFactionItemEffectBase
{
    public int value;
    public CreatureDefenseItemEffectType type;

    public override string GetDescription() => GetDefenseText(type, value) + " " + GetSelection();

    public override void Affect(CreatureStack target, CreatureAttributes attributes) =>
        AddDefense(attributes, type, value);
}

public sealed class CreatureFactionDefenseLevelItemEffect : CreatureFactionItemEffectBase
{
    public int minLevel;
    public int maxLevel;
    public int value;
    public CreatureDefenseItemEffectType type;

    /// <summary>
    /// The level text brings its own leading space, so it follows the selection directly.
    /// </summary>
    public override string GetDescription() =>
        GetDefenseText(type, value) + " " + GetSelection() + GetLevelText(minLevel, maxLevel);

    public override bool CanAffect(CreatureStack? stack) =>
        base.CanAffect(stack) && stack!.creature.metadata.level.IsWithin(minLevel, maxLevel);

    public override void Affect(CreatureStack target, CreatureAttributes attributes) =>
        AddDefense(attributes, type, value);
}

public sealed class CreatureFactionInitiativeItemEffect : CreatureFactionItemEffectBase
{
    /// <summary>
    /// Points added as they are, not a percentage.
    /// </summary>
    public int value;

    public override string GetDescription() => GetInitiativeText(value) + " " + GetSelection();

    public override void Affect(CreatureStack target, CreatureAttributes attributes) => attributes.initiative += value;
}
