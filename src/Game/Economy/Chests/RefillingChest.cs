/*
 * Keeps a small stock of free chests together with the time gathered towards the next one. Step
 * adds time and turns it into chests, Take and Return change the stock, and the JSON methods save
 * both values. The time stands at zero while the stock is full.
 */
namespace Hexbanner;

/// <summary>A free chest that refills by time. Up to <see cref="MaxStored"/> are stored.</summary>
public abstract class RefillingChest : Chest
{
    protected const int MaxStored = 2;

    public float _timeSinceChest;

    public int count { get; protected set; }

    protected abstract float refillSeconds { get; }

    public int secondsToChest => WholeSeconds(refillSeconds - _timeSinceChest);

    public override void Take()
    {
        // Waiting for a new chest starts only now; from a partly filled stock the running time is
        // kept.
        if (count == MaxStored)
            _timeSinceChest = 0;
        count--;
    }

    public override void Return()
    {
        if (count < MaxStored && ++count == MaxStored)
            _timeSinceChest = 0;
    }

    /// <summary>Called when a chest was added by the refill.</summary>
    protected virtual void ReportRefill() { }

    public override void Step(float dt)
    {
        if (count >= MaxStored)
            return;
        _timeSinceChest += dt;
        // One long step can bring several chests: with 100 seconds per refill, 250 seconds fill an
        // empty stock and the last 50 are dropped.
        while (count < MaxStored && _timeSinceChest >= refillSeconds)
        {
            _timeSinceChest -= refillSeconds;
            count++;
            if (count == MaxStored)
                _timeSinceChest = 0;
            ReportRefill();
        }
    }

    public override void WriteJson(JObject data)
    {
        data["count"] = count;
        if (count < MaxStored)
            data["time"] = _timeSinceChest;
    }

    public override void ReadJson(JObject? data)
    {
        // Without saved data the player starts with one chest.
        count = data is null ? 1 : Math.Clamp(data.Int("count"), 0, MaxStored);
        _timeSinceChest = count == MaxStored ? 0 : Math.Max(0, data.Float("time"));
    }
}
