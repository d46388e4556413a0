namespace Hexbanner;

/// <summary>The healer pays with its own hit points, but never dies of it. It can only heal other stacks.</summary>
public sealed class ActionHealMinion : ActionHeal
{
    /// <summary>Hit points that each healing creature loses.</summary>
    public int damage;

    public override bool IsAvailable() => base.IsAvailable() && HasPossibleTargets();

    public bool HasPossibleTargets() => BattleScene.current.aliveCreatures.Exists(
        stack => stack != owner && BattleScene.IsAlly(owner, player, stack, null));

    public override bool HasAvailabilityDescription() =>
        (GetCooldown() == 0 && !HasPossibleTargets()) || base.HasAvailabilityDescription();

    public override string? GetAvailabilityDescription() =>
        base.GetAvailabilityDescription() ?? Localization.GetMessage("ActionHealMinion.NoTargets");

    protected override void Pay()
    {
        if (owner == null)
            return;
        var price = Math.Min(owner.count * damage, owner.totalHitPoints - 1);
        owner.TakeRawDamage(owner, this, price, false, false, animationSequence);
    }
}
