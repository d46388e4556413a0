namespace Hexbanner;

/// <summary>Stacks that won't lose their next turn anyway.</summary>
public sealed class ActionTargetingBuffNoSkip : ActionTargetingBuff
{
    protected override bool Accepts(CreatureStack stack) =>
        !stack.GetEffectiveAttributes().Has(CreatureAttributes.SkipTurn);
}
