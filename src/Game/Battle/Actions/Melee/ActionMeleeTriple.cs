namespace Hexbanner;

/// <summary>Three hits share the damage; the third one adds the effects.</summary>
public sealed class ActionMeleeTriple : ActionMelee
{
    private const int EVERY_NTH = 3;

    /// <summary>Counts across attacks: hits that an interrupted attack has missed are made up for by the next one.</summary>
    private int _applyCount = 1;

    protected override int applyCount => EVERY_NTH;

    public override IEnumerable<ActionHit> FindHits(FieldTile from, FieldTile target) =>
        base.FindHits(from, target).Select(static hit => hit.Split(EVERY_NTH));

    public override void Apply(FieldTile? target)
    {
        var stack = StackOn(target);
        Hit(stack, damage, Fix64.One / EVERY_NTH);
        if (_applyCount++ % EVERY_NTH != 0)
            return;
        _applyCount = 1;
        AddEffects(stack, effects);
    }
}
