namespace Hexbanner;

/// <summary>Gives each target one of several effects.</summary>
public sealed class ActionBuffRandomTargetsAndEffects : ActionBuffRandom
{
    /// <summary>
    /// The chances of success are the weights of the random choice; then the chosen effect rolls its own chance once more.
    /// </summary>
    public ActionEffect[]? items;

    // The lowest level of creature that is affected, when no creatures are listed.
    public int minLevel;
    public int maxLevel;
    public CreatureFaction faction;

    public override bool AppliesTo(CreatureStack stack)
    {
        if (!IsOnTargetSide(owner, stack))
            return false;
        var kind = stack.creature.metadata;
        return targetTypes is { Length: > 0 }
            ? stack.IsOneOf(targetTypes)
            : kind.faction == faction && kind.level.IsWithin(minLevel, maxLevel);
    }

    public override void GetTargets(List<FieldTile> list) =>
        PickTargets(BattleScene.current.aliveCreatures.FindAll(AppliesTo), list);

    public override void Apply(FieldTile? target)
    {
        if (items is { Length: > 0 })
            items[items.PickByWeight()].Apply(player, StackOn(target), casterCount, animationSequence);
    }
}
