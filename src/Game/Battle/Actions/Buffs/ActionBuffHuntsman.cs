/*
 * Restricts targets by class name and applies only the effects array, without dealing damage.
 */
namespace Hexbanner;

/// <summary>Can only target the listed creatures.</summary>
public sealed class ActionBuffHuntsman : ActionBuff
{
    /// <summary>Class names of creatures.</summary>
    public string[]? availableCreatures;

    public ActionEffect[]? effects;

    /// <summary>
    /// Without a list the comparison with true fails, so every creature is refused.
    /// </summary>
    protected override Refusal? BadCondiitons(CreatureMetadata meta, Creature creature) =>
        availableCreatures?.Contains(meta.className) == true ? null : Refusal.Unmarked;

    public override void Apply(FieldTile? target) =>
        effects.Apply(player, StackOn(target), casterCount, animationSequence);
}
