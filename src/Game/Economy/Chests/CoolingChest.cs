/*
 * Take counts an opening and locks the chest, Step adds up the time, and EndCooldown unlocks it
 * once the cooldown is reached. Subclasses give the duration, which may grow with _chestsOpened;
 * the running cooldown then already includes the opening that started it.
 */
namespace Hexbanner;

/// <summary>A chest with a cooldown after each purchase.</summary>
public abstract class CoolingChest : Chest
{
    public int _chestsOpened;
    public float _timeSinceChest;

    public bool isAvailable { get; protected set; } = true;

    public abstract float cooldown { get; }

    /// <summary>
    /// Only meaningful while the chest is unavailable: otherwise the elapsed time is 0 and this
    /// yields the full cooldown.
    /// </summary>
    public int secondsToChest => WholeSeconds(cooldown - _timeSinceChest);

    public override void Take()
    {
        CountOpening();
        isAvailable = false;
    }

    public override void Return()
    {
        // Undoes the opening, but never below zero, and drops the cooldown whatever time had
        // passed.
        _chestsOpened = Math.Max(0, _chestsOpened - 1);
        EndCooldown();
    }

    protected void CountOpening()
    {
        _chestsOpened++;
        _timeSinceChest = 0;
    }

    protected void EndCooldown()
    {
        isAvailable = true;
        _timeSinceChest = 0;
    }

    public override void Step(float dt)
    {
        if (isAvailable)
            return;
        _timeSinceChest += dt;
        if (_timeSinceChest >= cooldown)
            EndCooldown();
    }

    public override void WriteJson(JObject data)
    {
        data["available"] = isAvailable;
        data["opened"] = _chestsOpened;
        if (!isAvailable)
            data["time"] = _timeSinceChest;
    }

    public override void ReadJson(JObject? data)
    {
        isAvailable = data is null || data.Bool("available");
        _chestsOpened = Math.Max(0, data.Int("opened"));
        _timeSinceChest = isAvailable ? 0 : Math.Max(0, data.Float("time"));
    }
}
