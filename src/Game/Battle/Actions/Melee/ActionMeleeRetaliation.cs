namespace Hexbanner;

/// <summary>Creatures below a level don't strike back.</summary>
public sealed class ActionMeleeRetaliation : ActionMelee
{
    public int minRetaliationLevel;

    public override bool CanProvokeRetaliation(CreatureStack retaliator) =>
        canProvokeRetaliation && retaliator.creature.metadata.level >= minRetaliationLevel;
}
