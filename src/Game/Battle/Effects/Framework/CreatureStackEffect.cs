using System.Collections;

namespace Hexbanner;

/// <summary>
/// An influence on a stack that outlives a single action. It changes the stack's attributes whenever they
/// are computed anew, and answers hooks that the battle calls at fixed points. Sources, targets, actions
/// and animation sequences may be absent: damage over time has no attacker, and a preview has no target.
/// </summary>
public abstract class CreatureStackEffect
{
    /// <summary>The stack that carries the effect.</summary>
    public CreatureStack target;

    /// <summary>The round in which the effect last did its work before the stack's turn.</summary>
    public int lastRoundActivated;

    /// <summary>Also works at the start of a turn for which the stack has waited.</summary>
    public bool activateOnWaiting;

    /// <summary>Works at the start of the stack's turn instead of after it.</summary>
    public bool activateBeforeTurn;

    public CreatureStackEffectFlags flags;

    /// <summary>Applications with the same id join one effect; without an id each makes its own.</summary>
    public abstract string? id { get; }

    /// <summary>An effect that is no longer active leaves the stack.</summary>
    public abstract bool isActive { get; }

    public abstract CreatureStackEffectType type { get; }

    public virtual bool hasDescription => false;
    public virtual bool canDispell => true;
    public virtual CreatureStackEffectDescription? GetDescription() => null;

    public virtual void AddCookie(CreatureStackEffectCookie cookie) { }
    public virtual void RemoveCookie(CreatureStackEffectCookie? cookie) { }
    public virtual void FillCookies(List<CreatureStackEffectCookie> into) { }

    /// <summary>Drops all applications: the effect was dispelled, or its stack died.</summary>
    public virtual void Clean() { }

    public virtual void Affect(CreatureAttributes attributes) { }

    /// <summary>The stack's action reaches a target: the effect may turn it into a miss.</summary>
    public virtual void BeforeSendAction(ActionBase action, CreatureStack target, ref ActionState state) { }

    /// <summary>An action reaches the stack: the effect may let it evade.</summary>
    public virtual void BeforeReceiveAction(
        CreatureStack? source, ActionBase? action, ref ActionState state, AnimationSequence? sequence)
    { }

    // The next four also run for previews and for the computer's estimates. They change only what they
    // are given: no counters, no random draws.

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

    /// <summary>For an action's hit this runs before the stack loses creatures, for raw damage after it.</summary>
    public virtual void OnDamageTaken(
        CreatureStack? source, ActionBase? action, int value, bool critical, AnimationSequence? sequence)
    { }

    /// <summary>The stack died; it still stands on its tile and has its effects.</summary>
    public virtual void OnDeath(
        CreatureStack? killer, ActionBase? action, AnimationSequence? sequence,
        out bool preventAfterDeath, out AfterDeathHandler? afterDeath)
    {
        preventAfterDeath = false;
        afterDeath = null;
    }

    /// <summary>False spares the stack the retaliation of <paramref name="source"/>.</summary>
    public virtual bool ShouldReceiveRetaliation(CreatureStack source, AnimationSequence? sequence) => true;

    public virtual void OnGlobalDeath(
        CreatureStack? victim, CreatureStack? killer, ActionBase? action, AnimationSequence? sequence)
    { }

    public virtual void OnGlobalHealing(CreatureStack healed, AnimationSequence? sequence) { }
    public virtual void OnGlobalDamage(AnimationSequence? sequence) { }
    public virtual void OnActionAnimationStart(ActionBase action, AnimationSequence? sequence) { }

    /// <summary>Any answer but None keeps the new effect off the stack.</summary>
    public virtual ActionFilterTargetReason CheckIncomingEffect(CreatureStackEffectBuilder builder) =>
        ActionFilterTargetReason.None;

    /// <summary>Once a round, before the applications grow older.</summary>
    public virtual IEnumerator? OnBeforeNewTurn(AnimationSequence? sequence) => null;

    /// <summary>Once a round, after the applications grew older, if any is left.</summary>
    public virtual IEnumerator? OnNewTurn(AnimationSequence? sequence) => null;

    public virtual void Activate() => target.SetAttributesDirty();
    public virtual void Deactivate() => target.SetAttributesDirty();

    public virtual CreatureStackEffectIndication GetIndication() => CreatureStackEffectIndication.None;
    public virtual CreatureStackEffectVisual? GetVisualization() => null;

    public virtual IEnumerator? OnBeginMove(FieldTile from, FieldTile to) => null;
    public virtual IEnumerator? OnEndMove(FieldTile from, FieldTile to, FieldTile stop) => null;
}
