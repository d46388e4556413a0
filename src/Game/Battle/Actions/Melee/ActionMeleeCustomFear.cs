namespace Hexbanner;

/// <summary>May frighten the target, with a chance that depends on the creature's level.</summary>
public sealed class ActionMeleeCustomFear : ActionMelee
{
    public AnimationBase? fearAnimation;
    public FieldTileIndicator? fearIndicator;

    /// <summary>The chance for creatures of level 1, 2 and so on. Creatures of higher levels can't be frightened.</summary>
    public FearProbability[]? fearProbs;

    public override void Apply(FieldTile? target)
    {
        base.Apply(target);
        if (StackOn(target) is not { } stack)
            return;
        var chance = fearProbs?.ElementAtOrDefault(stack.creature.metadata.level - 1).prob ?? 0;
        if (chance != 0 && BattleScene.current.random.value <= chance)
            ActionMeleeFear.Frighten(stack, this, fearAnimation, fearIndicator);
    }
}
