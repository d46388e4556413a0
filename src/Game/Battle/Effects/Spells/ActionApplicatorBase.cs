namespace Hexbanner;

/// <summary>One step of an action that consists of several.</summary>
public abstract class ActionApplicatorBase : Component
{
    public AnimatedActionBase action { get; internal set; }

    /// <summary>Lower values are executed first.</summary>
    public virtual int order => 0;

    /// <summary>Called when the action starts, before its animation.</summary>
    public virtual void PreAnimate(FieldTile? tile) { }

    /// <summary>Called for every step before the first <see cref="Apply"/>.</summary>
    public virtual void PreApply(FieldTile? tile) { }

    public virtual void Apply(FieldTile? tile) { }

    /// <summary>Sets the damage that the step would deal, if any.</summary>
    public virtual void SetDamageInput(ref DamageInput input) { }

    public virtual void SetHealingValue(ref HealingInput input) { }

    /// <summary>The hits of the step, as <see cref="ActionBase.FindHits"/>.</summary>
    public virtual IEnumerable<ActionHit> FindHits(FieldTile tile) => [];

    public virtual ActionFilterTargetReason CanAffect(FieldTile? tile) => ActionFilterTargetReason.None;
}

/// <summary>One step of a hero's spell.</summary>
public abstract class SpellApplicatorBase : ActionApplicatorBase, ISpellComponent
{
    public Spell spell { get; internal set; }

    public virtual void Configure(int level, BattlePlayerBase player) { }

    protected static CreatureStack? FindLiving(FieldTile? tile) =>
        tile != null && tile.creature != null && !tile.creature.isDead ? tile.creature : null;
}
