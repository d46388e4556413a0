namespace Hexbanner;

// The cooldown between two duels.
public sealed partial class ChestDuels
{
    public const float DuelCooldown = 300;

    public float _timeBeforeDuel;

    public bool isDuelAvailable { get; private set; } = true;

    public int secondsToDuel => WholeSeconds(_timeBeforeDuel);

    /// <summary>The price in diamonds to end the cooldown.</summary>
    public int diamondsToDuel => isDuelAvailable ? 0 : Tables.GetTimerUnlockCostDuel((secondsToDuel + 59) / 60);

    private void StepDuel(float dt)
    {
        if (!isDuelAvailable)
            SetDuelTime(_timeBeforeDuel - dt);
    }

    private void SetDuelTime(float seconds)
    {
        _timeBeforeDuel = Math.Max(0, seconds);
        isDuelAvailable = _timeBeforeDuel == 0;
    }

    public void ResetTimeDuel() => SetDuelTime(0);

    /// <summary>Ends the cooldown for diamonds. False when the player lacks them.</summary>
    public bool PrepareDuel()
    {
        if (!isDuelAvailable)
        {
            var cost = diamondsToDuel;
            if (!Player.current.SpendDiamonds(cost, "BoostDuel", ""))
                return false;
            Player.current.LogAction("battle.duel.cooldown", new JObject { ["cooldown"] = secondsToDuel, ["diamonds"] = -cost });
            Player.current.Save(false);
        }
        ResetTimeDuel();
        return true;
    }

    public bool ConsumeDuel(float? cooldown)
    {
        if (!isDuelAvailable)
            return false;
        SetDuelTime(cooldown ?? DuelCooldown);
        return true;
    }

    /// <summary>Shortens a running cooldown as if it had begun with another duration.</summary>
    public void RestoreCooldownDuel(float? from, float? to)
    {
        if (!isDuelAvailable)
            SetDuelTime(_timeBeforeDuel - ((from ?? DuelCooldown) - (to ?? DuelCooldown)));
    }
}
