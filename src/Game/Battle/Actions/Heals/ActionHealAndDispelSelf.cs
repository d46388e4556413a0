namespace Hexbanner;

/// <summary>Also removes all spell effects from the healed stack.</summary>
public sealed class ActionHealAndDispelSelf : ActionHeal
{
    public override void Apply(FieldTile? target)
    {
        base.Apply(target);
        if (StackOn(target) is { isDead: false } stack)
            BattleScene.current.RemoveCastedEffects(stack);
    }
}
