namespace Hexbanner;

/// <summary>Has another animation while the owner carries an effect; weak creatures don't strike back.</summary>
public sealed class ActionMeleeEffectedRetaliation : ActionMeleeEffected
{
    public int minRetaliationLevel;

    public override bool CanProvokeRetaliation(CreatureStack retaliator) =>
        canProvokeRetaliation && retaliator.creature.metadata.level >= minRetaliationLevel;
}
