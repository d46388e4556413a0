/*
 * Adds the settings of a heal to the inherited list of effects.
 */
namespace Hexbanner;

/// <summary>Heals as well.</summary>
public sealed class ActionRandomEffectAlchemist : ActionRandomEffect
{
    public int value;
    public CreatureStackHealing mode;
    public GameObject? healEffectPrototype;
}
