namespace Hexbanner;

/// <summary>
/// One application of an effect. It grows older once a round and is over when its turns have run out;
/// without turns of its own it ends the first time.
/// </summary>
public abstract class CreatureStackEffectCookie
{
    public CreatureStackEffectIndication indication;

    /// <summary>The effect that holds this application, as long as it does.</summary>
    public CreatureStackEffect? effect;

    /// <summary>The side that applied it.</summary>
    public BattlePlayerBase? player;

    /// <summary>The creatures in the stack that applied it; 1 for a hero's spell.</summary>
    public int count = 1;

    /// <summary>The round in which it last grew older.</summary>
    public int roundProcessed;

    public int turnsLeft;

    /// <summary>An application joins the effect of the stack that has the same id.</summary>
    public abstract string? id { get; }

    public virtual bool IsOver() => turnsLeft < 1;
    public virtual void OnAdded() { }
    public virtual void OnRemoved() { }
    public virtual void OnNewTurn() => turnsLeft--;
}

/// <summary>An application that counts by itself: each one that comes or goes changes the stack's attributes.</summary>
public abstract class CumulativeCreatureStackEffectCookie : CreatureStackEffectCookie
{
    public override void OnAdded() => effect?.target.SetAttributesDirty();
    public override void OnRemoved() => effect?.target.SetAttributesDirty();
}
