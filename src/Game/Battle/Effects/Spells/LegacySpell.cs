namespace Hexbanner;

/// <summary>A spell with its target rule built in.</summary>
public abstract class LegacySpell : Spell
{
    public ActionTargetType targetType;

    public override ActionTargetType GetTargetType() => targetType;
    public override bool RequiresTargeting() => true;

    public override ActionTargetCheckInfo MarkTarget(FieldTile target, bool retaliation) =>
        new TargetRule(targetType, range: -1, rangeMin: 0).Mark(owner, target, false, player);
}

/// <summary>Puts effects on a stack. Also used for the defence of a stack.</summary>
public sealed class BuffSpell : LegacySpell
{
    public CreatureStackEffectBuilder[] effects = [];

    public override void Apply(FieldTile? target)
    {
        if (targetTile == null || targetTile.creature is not { } stack)
            return;
        var count = owner != null ? owner.count : 1;
        foreach (var effect in effects)
            BattleScene.current.AddEffect(effect, player, stack, count, animationSequence);
    }
}

/// <summary>A spell that can be owned and shown, but can't be cast.</summary>
public sealed class DummySpell : Spell
{
    public override ActionTargetType GetTargetType() => ActionTargetType.None;
    public override bool RequiresTargeting() => false;

    public override ActionTargetCheckInfo MarkTarget(FieldTile target, bool retaliation) => ActionTargetCheckInfo.None;

    public override void Apply(FieldTile? target) { }
}
