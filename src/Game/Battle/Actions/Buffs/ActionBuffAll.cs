namespace Hexbanner;

/// <summary>Hits everybody who qualifies. Even a berserk owner still sees its side's stacks as friends.</summary>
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
