using System.Collections;

namespace Hexbanner;

/// <summary>
/// An effect that stays on a stack beyond a single action. It modifies the stack's attributes whenever they are recomputed, and
/// implements callbacks that the battle invokes at fixed points. Sources, targets, actions and animation sequences may be null:
/// damage over time has no attacker, and a preview has no target.
/// </summary>
public abstract class CreatureStackEffect
{
    /// <summary>The stack that has the effect.</summary>
    public CreatureStack target;

    /// <summary>The last round in which the effect was activated before the stack's turn.</summary>
    public int lastRoundActivated;

    /// <summary>Also activated when the stack continues a turn for which it has waited.</summary>
    public bool activateOnWaiting;

    /// <summary>Activated at the start of the stack's turn instead of at its end.</summary>
    public bool activateBeforeTurn;

    public CreatureStackEffectFlags flags;

    /// <summary>Applications with the same id are merged into one effect; without an id, each creates its own.</summary>
    public abstract string? id { get; }

    /// <summary>Inactive effects are removed from the stack.</summary>
    public abstract bool isActive { get; }

    public abstract CreatureStackEffectType type { get; }

    public virtual bool hasDescription => false;
    public virtual bool canDispell => true;
    public virtual CreatureStackEffectDescription? GetDescription() => null;

    public virtual void AddCookie(CreatureStackEffectCookie cookie) { }
    public virtual void RemoveCookie(CreatureStackEffectCookie? cookie) { }
    public virtual void FillCookies(List<CreatureStackEffectCookie> into) { }

    /// <summary>The number of turns until the last application ends, for players; 0 without a duration.</summary>
    public int FindRemainingTurns()
    {
        var cookies = new List<CreatureStackEffectCookie>();
        FillCookies(cookies);
        return cookies.Select(cookie => cookie.remainingTurns).DefaultIfEmpty().Max();
    }

    /// <summary>Removes all applications: the effect was dispelled, or its stack has died.</summary>
    public virtual void Clean() { }

    public virtual void Affect(CreatureAttributes attributes) { }

    /// <summary>Called when the stack's action hits a target; can turn the hit into a miss.</summary>
    public virtual void BeforeSendAction(ActionBase action, CreatureStack target, ref ActionState state) { }

    /// <summary>Called when an action hits the stack; can turn the hit into a miss.</summary>
    public virtual void BeforeReceiveAction(
        CreatureStack? source, ActionBase? action, ref ActionState state, AnimationSequence? sequence)
    { }

    // The next four callbacks also run for previews and for estimates of the AI. They may only change their arguments: no
    // counters, no random numbers.

    public virtual void AffectDealtDamage(ActionBase? action, CreatureStack? target, ref DamageInput damage) { }

    public virtual void AffectDealtDamageValue(
        ActionBase? action, CreatureStack? target, bool critical, ActionDamageType type, ref int value)
    { }

    public virtual void AffectTakenDamage(CreatureStack? source, ActionBase? action, ref DamageInput damage) { }

    public virtual void AffectTakenDamageValue(
        CreatureStack? source, ActionBase? action, bool critical, ActionDamageType type, ref int value)
    { }

    public virtual void OnDamageDealt(
        ActionBase? action, CreatureStack? target, int value, bool critical, AnimationSequence? sequence)
    { }

    /// <summary>Called before the stack loses creatures for the hit of an action, but afterwards for raw damage.</summary>
    public virtual void OnDamageTaken(
        CreatureStack? source, ActionBase? action, int value, bool critical, AnimationSequence? sequence)
    { }

    /// <summary>Called when the stack has died; it is still on its tile and has its effects.</summary>
    public virtual void OnDeath(
        CreatureStack? killer, ActionBase? action, AnimationSequence? sequence,
        out bool preventAfterDeath, out AfterDeathHandler? afterDeath)
    {
        preventAfterDeath = false;
        afterDeath = null;
    }

    /// <summary>
    /// The share of its current damage that the stack will deal with only these creatures left. For previews, which can't change it.
    /// </summary>
    public virtual Fix64 ForeseeStrength(int count) => Fix64.One;

    /// <summary>Whether the next callback may answer false. For previews, so it takes no random number.</summary>
    public virtual bool MayAvoidRetaliation(CreatureStack source) => false;

    /// <summary>False prevents the retaliation of <paramref name="source"/>.</summary>
    public virtual bool ShouldReceiveRetaliation(CreatureStack source, AnimationSequence? sequence) => true;

    public virtual void OnGlobalDeath(
        CreatureStack? victim, CreatureStack? killer, ActionBase? action, AnimationSequence? sequence)
    { }

    public virtual void OnGlobalHealing(CreatureStack healed, AnimationSequence? sequence) { }
    public virtual void OnGlobalDamage(AnimationSequence? sequence) { }
    public virtual void OnActionAnimationStart(ActionBase action, AnimationSequence? sequence) { }

    /// <summary>Any result except None makes the stack immune to the new effect.</summary>
    public virtual ActionFilterTargetReason CheckIncomingEffect(CreatureStackEffectBuilder builder) =>
        ActionFilterTargetReason.None;

    /// <summary>Called once per round, before the applications age.</summary>
    public virtual IEnumerator? OnBeforeNewTurn(AnimationSequence? sequence) => null;

    /// <summary>Called once per round after the applications have aged, if any is left.</summary>
    public virtual IEnumerator? OnNewTurn(AnimationSequence? sequence) => null;

    public virtual void Activate() => target.SetAttributesDirty();
    public virtual void Deactivate() => target.SetAttributesDirty();

    public virtual CreatureStackEffectIndication GetIndication() => CreatureStackEffectIndication.None;
    public virtual CreatureStackEffectVisual? GetVisualization() => null;

    public virtual IEnumerator? OnBeginMove(FieldTile from, FieldTile to) => null;
    public virtual IEnumerator? OnEndMove(FieldTile from, FieldTile to, FieldTile stop) => null;
}
