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

    public override IEnumerable<CreatureStack> FindVictims(FieldTile from, FieldTile target) =>
        Wave.FindSplashed(target, radius, IgnoreDamage);

    public override void Apply(FieldTile? target)
    {
        // Like the preview and the description of the creature, this takes adjacent enemies into account.
        var factor = GetDamageFactor(targetTile);
        foreach (var stack in Wave.FindSplashed(requiredTargetTile, radius, IgnoreDamage))
            Hit(stack, damage, factor);
    }

    private static bool IgnoreDamage(CreatureStack stack) =>
        stack.IsInGroup("skeletons") || stack.IsInGroup("stoned");
}
