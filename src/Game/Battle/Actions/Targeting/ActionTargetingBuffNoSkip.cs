namespace Hexbanner;

/// <summary>Stacks that don't lose their turn anyway.</summary>
public sealed class ActionTargetingBuffNoSkip : ActionTargetingBuff
{
    protected override bool Accepts(CreatureStack stack) =>
        !stack.GetEffectiveAttributes().Has(CreatureAttributes.SkipTurn);
}
