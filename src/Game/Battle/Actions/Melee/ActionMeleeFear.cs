namespace Hexbanner;

/// <summary>May frighten creatures of levels 1 and 2.</summary>
public sealed class ActionMeleeFear : ActionMelee
{
    /// <summary>The key in the stack's per-action data: an action frightens a stack only once.</summary>
    public const string FearedKey = "IsFeared";

    /// <summary>The highest level of creatures that can be frightened.</summary>
    internal const int MaxLevel = 2;

    public AnimationBase? fearAnimation;
    public FieldTileIndicator? fearIndicator;

    /// <summary>The chance that the target isn't frightened.</summary>
    public float fearProbability = 0.5f;

    public override void Apply(FieldTile? target)
    {
        base.Apply(target);
        if (StackOn(target) is { } stack && stack.creature.metadata.level <= MaxLevel
            && BattleScene.current.random.value >= fearProbability)
            Frighten(stack, this, fearAnimation, fearIndicator);
    }

    /// <summary>Frightens a stack because of an action, and plays the animation.</summary>
    internal static void Frighten(
        CreatureStack stack, AnimatedActionBase action, AnimationBase? animation, FieldTileIndicator? indicator)
    {
        if (!ApplyFear(stack, action.owner))
            return;
        action.animationSequence?.Play(AnimationBase.GetAnimation(animation), action.owner, stack.tile);
        if (indicator != null)
            stack.tile.AddIndicator(Instantiate(indicator), stack.creature.visualHeight);
    }

    /// <summary>
    /// The stack doesn't retaliate against this action, and flees if it can. False when it is immune, or was already frightened
    /// by this action.
    /// </summary>
    public static bool ApplyFear(CreatureStack? target, CreatureStack? source)
    {
        if (target == null || target.isDead || target.HasPerActionData(FearedKey)
            || target.GetEffectiveAttributes().Has(CreatureAttributes.NoFear))
            return false;
        target.perActionData[FearedKey] = Utilities.DummyValue;
        target.perActionData[CreatureStack.DontRetaliateKey] = Utilities.DummyValue;
        target.ignoreSkipTurn = true;
        if (target.GetEffectiveAttributes().effectiveSpeed > 0 && FindTileToFlee(target, source) is { } escape)
            BattleScene.current.AddMoveStackAction(target, escape, useAP: false, checkCanMove: true);
        return true;
    }

    /// <summary>A free tile next to the target that isn't next to the source.</summary>
    private static FieldTile? FindTileToFlee(CreatureStack target, CreatureStack? source)
    {
        foreach (var tile in target.tile)
            if (target.creature.CanPassThroughTile(tile) && tile.IsFreeForCreature(target.creature)
                && (source == null || !tile.IsNextTo(source.tile)))
                return tile;
        return null;
    }
}
