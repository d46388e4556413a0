namespace Hexbanner;

/// <summary>A spell that consists of several steps, which are applied to the target in their order.</summary>
public class CompositeTargetedSpell : TargetedSpell
{
    /// <summary>A target is valid only if every step accepts it; otherwise only the first step is asked.</summary>
    public bool needAllWorkedApplicators;

    public SpellApplicatorBase[] _applicators = [];

    protected override void WhenCreated()
    {
        base.WhenCreated();
        // A stable sort: steps with equal order must run in the same sequence on both devices of a duel.
        _applicators = [.. GetComponents<SpellApplicatorBase>().OrderBy(applicator => applicator.order)];
        foreach (var applicator in _applicators)
        {
            applicator.action = this;
            applicator.spell = this;
        }
    }

    public override void Configure(IPlayerSpellData data, BattlePlayerBase? player)
    {
        base.Configure(data, player);
        foreach (var applicator in _applicators)
            applicator.Configure(data.level, player!);
        if (targeting is ISpellComponent component)
            component.Configure(data.level, player!);
    }

    public override void PreAnimate(FieldTile? target)
    {
        foreach (var applicator in _applicators)
            applicator.PreAnimate(target);
    }

    public override void Apply(FieldTile? target)
    {
        foreach (var applicator in _applicators)
            applicator.PreApply(target);
        foreach (var applicator in _applicators)
            applicator.Apply(target);
    }

    public override ActionFilterTargetReason FilterTarget(FieldTile target)
    {
        if (target == null || target.creature == null)
            return ActionFilterTargetReason.None;
        foreach (var applicator in _applicators)
        {
            var reason = applicator.CanAffect(target);
            if (reason != ActionFilterTargetReason.None || !needAllWorkedApplicators)
                return reason;
        }
        return ActionFilterTargetReason.None;
    }

    protected override IEnumerable<ActionEffect> targetEffects =>
        _applicators.OfType<SpellEffectApplicator>().Select(static applicator => applicator.effect);

    public override IEnumerable<ActionHit> FindHits(FieldTile from, FieldTile target) =>
        _applicators.SelectMany(applicator => applicator.FindHits(target));

    public override DamageInput GetDamageInput(FieldTile target)
    {
        var input = new DamageInput();
        foreach (var applicator in _applicators)
            applicator.SetDamageInput(ref input);
        return input;
    }

    public override HealingInput GetHealingValue(FieldTile target)
    {
        var input = new HealingInput();
        foreach (var applicator in _applicators)
            applicator.SetHealingValue(ref input);
        return input;
    }
}
