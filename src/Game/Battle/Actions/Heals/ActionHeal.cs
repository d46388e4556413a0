/*
 * Heals in Apply, which asks GetHealingValue for the amount, adds the effect and then calls Pay.
 * Subclasses can change the amount or the price by overriding those two methods, without repeating
 * the steps. FilterTarget reports stacks with CantHeal as immune, and FindRefusal turns that into
 * a message for the player.
 */
namespace Hexbanner;

/// <summary>Heals the stack on its target tile.</summary>
public class ActionHeal : LegacyCreatureAction
{
    public GameObject? healEffectPrototype;
    public CreatureStackEffectBuilder? effect;

    /// <summary>Hit points healed by each creature of the owner.</summary>
    public int value;

    public CreatureStackHealing mode;

    public override ActionFilterTargetReason FilterTarget(FieldTile target) =>
        StackOn(target) is { } stack && stack.GetEffectiveAttributes().Has(CreatureAttributes.CantHeal)
            ? ActionFilterTargetReason.Immunity
            : ActionFilterTargetReason.None;

    /// <summary>
    /// An immune stack gets the message only if MarkTarget accepts its tile; otherwise the result
    /// is null.
    /// </summary>
    protected override Refusal? FindRefusal(FieldTile tile) =>
        MarkTarget(tile, false) != ActionTargetCheckInfo.None
        && FilterTarget(tile) == ActionFilterTargetReason.Immunity
            ? new Refusal("ActionHeal.ResistanceTo")
            : null;

    /// <summary>Without a range the owner can only heal itself.</summary>
    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from)
    {
        if (range != 0)
            return ActionBuff.GetDistanceToAct(tile, owner, range, out from);
        // With range 0, the owner's own tile gives distance 0 and any other tile gives -1.
        from = owner != null && tile == owner.tile ? tile : null;
        return from is null ? -1 : 0;
    }

    public override HealingInput GetHealingValue(FieldTile target) => new() { mode = mode, value = value };

    public override void Apply(FieldTile? target)
    {
        // Without a stack the method ends before Pay, so a healer that pays with hit points loses
        // none.
        if (StackOn(targetTile) is not { } stack)
            return;
        stack.TakeHealing(owner, this, GetHealingValue(requiredTargetTile).value, mode, animationSequence);
        BattleScene.current.AddEffect(effect, player, stack, casterCount, animationSequence);
        CountHealing();
        Pay();
        animationSequence.ShowOn(requiredTargetTile, healEffectPrototype, owner, targetTile);
    }

    /// <summary>What the healer loses for the healing.</summary>
    protected virtual void Pay() { }
}
