namespace Hexbanner;

/// <summary>
/// One application of an effect. It ages once per round and ends when its remaining turns are used up; without a duration it ends
/// at the first opportunity.
/// </summary>
public abstract class CreatureStackEffectCookie
{
    public CreatureStackEffectIndication indication;

    /// <summary>The effect that currently holds this application.</summary>
    public CreatureStackEffect? effect;

    /// <summary>The side that applied the effect.</summary>
    public BattlePlayerBase? player;

    /// <summary>The number of creatures in the stack that applied it; 1 for a hero's spell.</summary>
    public int count = 1;

    /// <summary>The last round in which the application aged.</summary>
    public int roundProcessed;

    public int turnsLeft;

    /// <summary>The number of the stack's turns for which it still lasts, as shown to players.</summary>
    public virtual int remainingTurns => Math.Max(1, turnsLeft);

    /// <summary>Merged into the stack's effect with the same id.</summary>
    public abstract string? id { get; }

    public virtual bool IsOver() => turnsLeft < 1;
    public virtual void OnAdded() { }
    public virtual void OnRemoved() { }
    public virtual void OnNewTurn() => turnsLeft--;
}

/// <summary>
/// An application whose value is added to that of the others: adding or removing one changes the stack's attributes.
/// </summary>
public abstract class CumulativeCreatureStackEffectCookie : CreatureStackEffectCookie
{
    public override void OnAdded() => effect?.target.SetAttributesDirty();
    public override void OnRemoved() => effect?.target.SetAttributesDirty();
}
