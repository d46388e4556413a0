namespace Hexbanner;

/// <summary>Lays a trap that is invisible to the other side. The next one replaces it.</summary>
public sealed class ActionTargetedSpawnTrap : ActionTargetedSpawnBase
{
    public Trap? trapPrototype;
    public ClipProjectile? projectile;

    /// <summary>Plays in place of <see cref="AnimatedActionBase.actionAnimation"/> for those who don't see the trap.</summary>
    public AnimationBase? secretAnimation;

    private readonly TrapSite _site = new();

    public override IAnimation? ResolveAnimation() =>
        secretAnimation == null || TrapSite.IsSeen(this) ? base.ResolveAnimation() : AnimationBase.GetAnimation(secretAnimation);

    public override void StartAction(FieldTile? target)
    {
        if (projectile != null && projectile.GetComponent<QvOpacityController>() is { } visual)
            visual.opacity = TrapSite.IsSeen(this) ? 1 : 0;
        base.StartAction(target);
    }

    public override void Apply(FieldTile? target)
    {
        if (trapPrototype == null)
            return;
        var damage = trapPrototype.damage.Times(casterCount);
        if (_site.Lay(trapPrototype, damage, this, target) is { } appearance)
            RunAlong(appearance);
    }

    public override bool HasAvailabilityDescription() => cooldownTurnsLeft == 0 || base.HasAvailabilityDescription();

    public override string? GetAvailabilityDescription() =>
        base.GetAvailabilityDescription() ?? Localization.GetMessage("Actions.RangedNotAvailable");

    // A trap creates no stack.
    public override void OnSuccess(FieldTile target) { }
    public override int GetCount(FieldTile? target) => 1;
    public override Creature? GetCreature(FieldTile? target) => null;
}
