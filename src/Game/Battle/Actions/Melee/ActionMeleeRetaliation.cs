/*
 * Provokes retaliation only from creatures at or above a minimum level, and only if
 * canProvokeRetaliation is set.
 */
namespace Hexbanner;

/// <summary>Creatures below a level can't retaliate.</summary>
public sealed class ActionMeleeRetaliation : ActionMelee
{
    public int minRetaliationLevel;

    public override bool CanProvokeRetaliation(CreatureStack retaliator) =>
        canProvokeRetaliation && retaliator.creature.metadata.level >= minRetaliationLevel;
}
