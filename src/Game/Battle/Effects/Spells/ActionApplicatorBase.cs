namespace Hexbanner;

/// <summary>One step of an action that is made of steps.</summary>
public abstract class ActionApplicatorBase : Component
{
    public AnimatedActionBase action { get; internal set; }

    /// <summary>Lower ones work first.</summary>
    public virtual int order => 0;

    /// <summary>The action starts; its animation doesn't play yet.</summary>
    public virtual void PreAnimate(FieldTile? tile) { }

    /// <summary>For every step before any <see cref="Apply"/>.</summary>
    public virtual void PreApply(FieldTile? tile) { }

    public virtual void Apply(FieldTile? tile) { }

    /// <summary>Fills in the damage that the step would deal, if it deals any.</summary>
    public virtual void SetDamageInput(ref DamageInput input) { }

    public virtual void SetHealingValue(ref HealingInput input) { }
    public virtual IEnumerable<CreatureStack> FindVictims(FieldTile tile) => [];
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
