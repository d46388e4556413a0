namespace Hexbanner;

/// <summary>Works only on some creatures.</summary>
public sealed class ActionBuffHuntsman : ActionBuff
{
    /// <summary>Class names.</summary>
    public string[]? availableCreatures;

    public ActionEffect[]? effects;

    protected override Refusal? BadCondiitons(CreatureMetadata meta, Creature creature) =>
        availableCreatures?.Contains(meta.className) == true ? null : Refusal.Unmarked;

    public override void Apply(FieldTile? target) =>
        effects.Apply(player, StackOn(target), casterCount, animationSequence);
}
