namespace Hexbanner;

/// <summary>
/// Puts effects on one stack, good or bad, and may damage it first. Subclasses refuse targets by overriding <see
/// cref="BadCondiitons"/>.
/// </summary>
public class ActionBuff : LegacyCreatureAction
{
    public ActionDamage damage;

    /// <summary>Applied always, without a random roll.</summary>
    public CreatureStackEffectBuilder? effect;

    public ActionEffect effect2;

    /// <summary>Flying stacks can be targeted too.</summary>
    public bool canApplySoaring = true;

    public override ActionTargetCheckInfo MarkTarget(FieldTile target, bool retaliation)
    {
        var mark = base.MarkTarget(target, retaliation);
        return mark == ActionTargetCheckInfo.None || StackOn(target) is not { } stack || FindObjection(stack) is null
            ? mark
            : ActionTargetCheckInfo.None;
    }

    private Refusal? FindObjection(CreatureStack stack) =>
        !canApplySoaring && stack.GetEffectiveAttributes().Has(CreatureAttributes.Soaring)
            ? new Refusal("ActionBuff.CantBuff")
            : BadCondiitons(stack.creature.metadata, stack.creature);

    /// <summary>The reason why the action can't target this creature, or null.</summary>
    protected virtual Refusal? BadCondiitons(CreatureMetadata meta, Creature creature) => null;

    protected override Refusal? FindRefusal(FieldTile tile) =>
        StackOn(tile) is { } stack ? FindObjection(stack) : null;

    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from) =>
        GetDistanceToAct(tile, owner, range, out from);

    /// <summary>
    /// The number of steps to walk until the tile is within range. Without a range limit the owner acts from where it stands.
    /// </summary>
    public static int GetDistanceToAct(FieldTile tile, CreatureStack? owner, int range, out FieldTile? from) =>
        ActionTargetingBuff.GetDistanceToAct(owner, tile, range < 1 ? -1 : range, out from);

    protected override IEnumerable<ActionEffect> targetEffects => [new() { effect = effect }, effect2];

    public override DamageInput GetDamageInput(FieldTile target) => damage.CreateDamageInput(Fix64.One);
    public override void StartWaitingState(WaitingForPlayerActionState state) => targetRule.ShowRange(owner, state);

    public override void Apply(FieldTile? target)
    {
        if (StackOn(targetTile) is not { } stack)
            return;
        Hit(stack, damage, Fix64.One);
        AddEffects(stack);
    }

    protected void AddEffects(CreatureStack stack)
    {
        AddMainEffect(stack);
        effect2.Apply(player, stack, casterCount, animationSequence);
    }

    protected void AddMainEffect(CreatureStack stack) =>
        BattleScene.current.AddEffect(effect, player, stack, casterCount, animationSequence);
}
