namespace Hexbanner;

/// <summary>A shot with full splash damage to the target's side. Skeletons and stones take none.</summary>
public sealed class ActionWaveSplashLeach : ActionRanged
{
    /// <summary>Attached to the target when the action starts.</summary>
    public Transform? effectTransform;

    public int radius = 1;

    public override void StartAction(FieldTile? target)
    {
        if (StackOn(target) is { } stack)
            AttachEffect(stack);
        base.StartAction(target);
    }

    public override void FinishAction()
    {
        base.FinishAction();
        if (owner != null)
            AttachEffect(owner);
    }

    private void AttachEffect(CreatureStack stack)
    {
        if (effectTransform != null)
            Utilities.AttachTo(effectTransform, stack.transform);
    }

    public override bool Spares(CreatureStack stack) => stack.IsInGroup("skeletons") || stack.IsInGroup("stoned");

    public override ActionFilterTargetReason FilterTarget(FieldTile target) =>
        StackOn(target) is null || FindHits(requiredOwner.tile, target).Any()
            ? ActionFilterTargetReason.None
            : ActionFilterTargetReason.Immunity;

    // Adjacent enemies of the shooter reduce the damage, as the description of the creature says.
    public override IEnumerable<ActionHit> FindHits(FieldTile from, FieldTile target) =>
        Wave.Splash(target, radius, GetDamageInput(target), GetDamageInput(target)).Where(hit => !Spares(hit.stack));

    public override void Apply(FieldTile? target) => HitAll();
}
