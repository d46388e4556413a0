/*
 * Receives what the rules did to a stack, as values before and after the change, and switches the
 * bars and indications on the field. The reports that take an AnimationSequence also accept null,
 * so a caller without a running sequence can still use them.
 */
namespace Hexbanner;

// The rules say here what happened. What takes time to show joins the caller's animations.
public sealed partial class BattleScene
{
    public void ShowDamageNumber(CreatureStack stack, int value, bool critical) => throw new NotImplementedException();

    /// <summary>
    /// Static, so it needs no scene; the caller chooses the indicator instead, which may be null.
    /// </summary>
    public static void ShowDamageNumber(CreatureStack stack, int value, GameObject? indicatorPrototype) =>
        throw new NotImplementedException();

    /// <summary>The stack lost hit points, but nobody.</summary>
    public void ShowDamage(CreatureStack stack, int from, int to, bool critical, AnimationSequence? animations) =>
        throw new NotImplementedException();

    /// <summary>
    /// Carries two ranges for one hit, the damage and the dead, so that a single call tells both.
    /// </summary>
    public void ShowDamageAndDead(
        CreatureStack stack, int from, int to, int deadFrom, int deadTo, bool critical,
        AnimationSequence? animations) => throw new NotImplementedException();

    public void ShowStackCountChange(CreatureStack stack, int from, int to, AnimationSequence? animations) =>
        throw new NotImplementedException();

    public void ShowHealing(CreatureStack stack, int from, int value, AnimationSequence? animations) =>
        throw new NotImplementedException();

    /// <summary>
    /// Unlike ShowHealing it also takes the end value, because the healed amount is passed
    /// separately from the range.
    /// </summary>
    public void ShowHealingStack(CreatureStack stack, int from, int to, int value, AnimationSequence? animations) =>
        throw new NotImplementedException();

    public void ShowMiss(CreatureStack stack, AnimationSequence? animations) => throw new NotImplementedException();
    public void ShowEvasion(CreatureStack stack, AnimationSequence? animations) => throw new NotImplementedException();

    public void ShowIndication() => throw new NotImplementedException();
    public void HideIndication() => throw new NotImplementedException();
    public void ShowBars() => throw new NotImplementedException();
    public void HideBars() => throw new NotImplementedException();
    public void SetOrderIndication() => throw new NotImplementedException();
    public void ClearDamageBars() => throw new NotImplementedException();
}
