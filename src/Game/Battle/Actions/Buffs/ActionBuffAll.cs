namespace Hexbanner;

/// <summary>Affects every valid target. A berserk owner still treats the stacks of its own side as friends.</summary>
public sealed class ActionBuffAll : ActionBuffMass
{
    public override bool AppliesTo(CreatureStack stack) =>
        IsOnTargetSide(null, stack) && (targetTypes is not { Length: > 0 } || stack.IsOneOf(targetTypes));

    public override void GetTargets(List<FieldTile> list)
    {
        foreach (var stack in BattleScene.current.aliveCreatures)
            if (AppliesTo(stack))
                list.Add(stack.tile);
    }
}
