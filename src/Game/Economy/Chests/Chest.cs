namespace Hexbanner;

/// <summary>A kind of chest that every player has. It refills, cools down or becomes more expensive when he opens it.</summary>
public abstract partial class Chest
{
    /// <summary>Also the key under which it is saved.</summary>
    public abstract string id { get; }

    /// <summary>The name of the kind, for parcels and offers that contain one.</summary>
    public abstract string GetAdjective();

    /// <summary>
    /// Called when one is opened or paid: removes it from the stock, starts its cooldown, or raises the price of the next.
    /// </summary>
    public virtual void Take() { }

    /// <summary>Reverts <see cref="Take"/>: the server has refused the order.</summary>
    public virtual void Return() { }

    /// <summary>Counts one that an offer has sold, or with -1 takes that back.</summary>
    public virtual void CountOffer(int change) { }

    public virtual void Step(float dt) { }

    public virtual void WriteJson(JObject data) { }

    /// <summary>Null for a new player, whose chest has its initial state.</summary>
    public virtual void ReadJson(JObject? data) { }

    protected static int WholeSeconds(float seconds) => Math.Max(0, (int)MathF.Round(seconds));
}
