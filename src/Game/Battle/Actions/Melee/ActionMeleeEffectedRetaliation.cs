namespace Hexbanner;

/// <summary>Plays another animation while the owner has an effect; creatures of low levels don't retaliate.</summary>
public sealed class ActionMeleeEffectedRetaliation : ActionMeleeEffected
{
    public int minRetaliationLevel;

    public override bool CanProvokeRetaliation(CreatureStack retaliator) =>
        canProvokeRetaliation && retaliator.creature.metadata.level >= minRetaliationLevel;
}
