namespace Hexbanner;

/// <summary>
/// A spell that selects its targets itself. All steps are executed for the first target, then for the second, and so on,
/// independent of the animations: both devices of a duel must consume the same random numbers.
/// </summary>
public abstract partial class CompositeMultiTargetedSpell : CompositeTargetedSpell
{
    public int maxTargets = 1;

    /// <summary>Whose stacks are affected. With None the spell can't be cast.</summary>
    public ActionTargetSide targetSide;

    /// <summary>Only these creatures are affected; all of them when it is empty.</summary>
    public CreatureMetadata[] targetTypes = [];

    private readonly List<FieldTile> _targets = [];

    public override bool RequiresTargeting() => false;

    public override bool IsAvailable() =>
        targetSide != ActionTargetSide.None && base.IsAvailable()
        && BattleScene.current.aliveCreatures.Exists(AppliesTo);

    /// <summary>Whether the spell affects a stack.</summary>
    public virtual bool AppliesTo(CreatureStack stack)
    {
        if (stack.player == null || stack.player.side == PlayerSide.Neutral)
            return false;
        if (targetSide == ActionTargetSide.Ally && !BattleScene.IsAlly(null, player, stack, null))
            return false;
        if (targetSide == ActionTargetSide.Enemy && !BattleScene.IsEnemy(null, player, stack, null))
            return false;
        return targetTypes.Length == 0 || stack.IsOneOf(targetTypes);
    }

    /// <summary>Appends the tiles that the spell affects.</summary>
    protected virtual void GetTargets(List<FieldTile> targets)
    {
        if (targetSide == ActionTargetSide.None)
            return;
        foreach (var stack in BattleScene.current.aliveCreatures)
            if (AppliesTo(stack))
                targets.Add(stack.tile);
    }

    private void LogTargets()
    {
        if (BattleScene.current.log is not { } log)
            return;
        var names = new JArray();
        foreach (var tile in _targets)
            names.Add(tile.creature!.creature.metadata.className);
        log.Log(new JObject { ["t"] = "spellGetTargets", ["targets"] = names });
    }
}

/// <summary>Affects all stacks of a side, or those of certain creatures.</summary>
public sealed class CompositeAllTargetedSpell : CompositeMultiTargetedSpell
{
    protected override void GetTargets(List<FieldTile> targets)
    {
        base.GetTargets(targets);
        maxTargets = targets.Count;
    }
}

/// <summary>Affects some random stacks of a side.</summary>
public sealed class CompositeRandomTargetedSpell : CompositeMultiTargetedSpell
{
    public override bool AppliesTo(CreatureStack stack) =>
        base.AppliesTo(stack) && (!BattleScene.current.isRaidbossBattle || stack.player!.side == PlayerSide.Enemy);

    protected override void GetTargets(List<FieldTile> targets)
    {
        base.GetTargets(targets);
        var stacks = targets.ConvertAll(tile => tile.creature!);
        BattleScene.SortByInitiative(stacks);
        targets.Clear();
        foreach (var stack in stacks)
            targets.Add(stack.tile);
        while (targets.Count > maxTargets)
            targets.RemoveAt(BattleScene.current.random.Range(0, targets.Count));
    }
}
