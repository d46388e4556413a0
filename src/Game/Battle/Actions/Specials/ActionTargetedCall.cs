namespace Hexbanner;

/// <summary>Frees a stack from the ice, and gives it a turn at once.</summary>
public sealed class ActionTargetedCall : TargetedCreatureAction
{
    public override void Apply(FieldTile? target)
    {
        if (StackOn(targetTile) is not { } stack)
            return;
        var scene = BattleScene.current;
        scene.RemoveEffects(stack, static effect => effect.id is { } id && Tables.ActionDispelledEffects.Contains(id));
        scene.initiativeLine.Add(new InstantCreatureActor(stack, scene.currentStack));
    }
}
