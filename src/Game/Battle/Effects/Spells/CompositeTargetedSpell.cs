namespace Hexbanner;

/// <summary>A spell made of steps. Each works on the target in the steps' order.</summary>
public class CompositeTargetedSpell : TargetedSpell
{
    /// <summary>Every step must accept a target; else only the first is asked.</summary>
    public bool needAllWorkedApplicators;

    public SpellApplicatorBase[] _applicators = [];

    protected override void WhenCreated()
    {
        base.WhenCreated();
        // Steps of one order keep the template's: every device of a duel must run them alike.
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

    public override IEnumerable<CreatureStack> FindVictims(FieldTile from, FieldTile target) =>
        _applicators.SelectMany(applicator => applicator.FindVictims(target));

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
