/*
 * Turns results of the rules into numbers, icons and animations on a stack. Numbers and misses go
 * through ShowIndicator, which hangs a clone of a prototype on the stack's tile. Changes of hit
 * points or creature count clone an animation instead, configure it, register it with the caller's
 * sequence if there is one, and play it. A missing prototype skips just that visual, so callers
 * need no check of their own.
 */
namespace Hexbanner;

// Visual feedback for what happens in the rules: animations that take time join the caller's sequence, numbers and icons run in
// the background. Simulated battles have no templates for it and show nothing.
public sealed partial class BattleScene
{
    public void ShowDamageNumber(CreatureStack stack, int value, bool critical) =>
        ShowDamageNumber(stack, value, critical ? criticalDamageIndicatorPrototype : damageIndicatorPrototype);

    /// <summary>
    /// The text is set after the indicator has been attached; a prototype without a text field
    /// still shows its icon.
    /// </summary>
    public static void ShowDamageNumber(CreatureStack stack, int value, GameObject? indicatorPrototype)
    {
        var indicator = ShowIndicator(stack, indicatorPrototype);
        if (indicator != null && indicator.value != null)
            indicator.value.text = Tables.FormatAmount(value);
    }

    /// <summary>
    /// Returns null if there is no prototype. A clone without a FieldTileIndicator is destroyed at
    /// once, because nothing else would hold or remove it.
    /// </summary>
    private static FieldTileIndicator? ShowIndicator(CreatureStack stack, GameObject? prototype)
    {
        if (prototype == null)
            return null;
        var made = MakeActive(prototype);
        var indicator = made.GetComponent<FieldTileIndicator>();
        if (indicator == null)
            Destroy(made);
        else
            stack.tile.AddIndicator(indicator, stack.creature.visualHeight);
        return indicator;
    }

    private static GameObject MakeActive(GameObject prototype)
    {
        var made = Instantiate(prototype);
        made.SetActive(true);
        return made;
    }

    /// <summary>The stack lost hit points, but no creature.</summary>
    public void ShowDamage(CreatureStack stack, int from, int to, bool critical, AnimationSequence? animations)
    {
        // Clamping keeps the bar within its ends. With 100 hit points, a change from 120 to 40 is
        // shown as 100 to 40, and one from 130 to 110 becomes 100 to 100 and shows nothing.
        var whole = stack.GetEffectiveAttributes().maxHitPoints;
        (from, to) = (Math.Clamp(from, 0, whole), Math.Clamp(to, 0, whole));
        if (to < from)
            ShowHealthChange(stack, from, to, critical, animations);
    }

    private void ShowHealthChange(
        CreatureStack stack, int from, int to, bool critical, AnimationSequence? animations)
    {
        if (creatureHitAnimationPrototype == null)
            return;
        // The float makes the divisions below yield fractions: 40 of 100 gives 0.4, where integers
        // would give 0. ShowDamage and ShowHealing pass clamped values that differ, so the maximum
        // is not zero here.
        var whole = (float)stack.GetEffectiveAttributes().maxHitPoints;
        var change = MakeActive(creatureHitAnimationPrototype).GetComponent<CreatureHitAnimation>()!;
        change.Configure(stack, from / whole, to / whole, critical);
        // Without a sequence the animation still plays, but nobody waits for it.
        animations?.Monitor(change);
        change.Play();
    }

    /// <summary>When creatures die, their number is shown instead of the hit points.</summary>
    public void ShowDamageAndDead(
        CreatureStack stack, int from, int to, int deadFrom, int deadTo, bool critical,
        AnimationSequence? animations) => ShowStackCountChange(stack, deadFrom, deadTo, animations);

    public void ShowStackCountChange(CreatureStack stack, int from, int to, AnimationSequence? animations)
    {
        if (creatureCountAnimationPrototype == null)
            return;
        var change = MakeActive(creatureCountAnimationPrototype).GetComponent<CreatureCountAnimation>()!;
        change.Configure(stack, from, to);
        animations?.Monitor(change);
        change.Play();
    }

    public void ShowHealing(CreatureStack stack, int from, int value, AnimationSequence? animations)
    {
        var whole = stack.GetEffectiveAttributes().maxHitPoints;
        from = Math.Clamp(from, 0, whole);
        // The number shows what was really gained: healing 30 from 90 of 100 ends at 100 and
        // displays 10. At full health the bar stays still, but a 0 is displayed.
        var to = Math.Clamp(value + from, 0, whole);
        if (to > from)
            ShowHealthChange(stack, from, to, false, animations);
        ShowDamageNumber(stack, to - from, healingIndicatorPrototype);
    }

    /// <summary>
    /// Unlike ShowHealing, the number is the given value, not limited by the stack's maximum.
    /// </summary>
    public void ShowHealingStack(CreatureStack stack, int from, int to, int value, AnimationSequence? animations)
    {
        ShowStackCountChange(stack, from, to, animations);
        ShowDamageNumber(stack, value, healingIndicatorPrototype);
    }

    /// <summary>
    /// The sequence is not used, so a miss never delays it; the same holds for ShowEvasion.
    /// </summary>
    public void ShowMiss(CreatureStack stack, AnimationSequence? animations) =>
        ShowFailure(stack, missIndicatorPrototype);

    public void ShowEvasion(CreatureStack stack, AnimationSequence? animations) =>
        ShowFailure(stack, evasionIndicatorPrototype);

    private void ShowFailure(CreatureStack stack, GameObject? prototype)
    {
        // The sound does not depend on the icon: it plays even if the prototype is missing.
        ShowIndicator(stack, prototype);
        if (_missSound is not null)
            QvSoundManager.current.PlaySound(_missSound);
    }
}
