/*
 * Raises the healing value for stacks in the "animals" group and leaves it as it is for others.
 */
namespace Hexbanner;

/// <summary>Heals animals more.</summary>
public sealed class ActionHealWithAnimalGain : ActionHeal
{
    public float gainPercent = 0.5f;

    public override HealingInput GetHealingValue(FieldTile target)
    {
        var healing = base.GetHealingValue(target);
        // The cast drops fractions: with a gain of 0.5, a value of 5 gives 7.
        if (StackOn(target) is { } stack && stack.IsInGroup("animals"))
            healing.value = (int)((1 + gainPercent) * value);
        return healing;
    }
}
