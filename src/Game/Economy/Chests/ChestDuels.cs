using System.Collections;

namespace Hexbanner;

/// <summary>Opened with the medals of won duels.</summary>
public sealed partial class ChestDuels : RefillingChest
{
    public const int MaxChests = MaxStored;

    /// <summary>Chests came, or one was opened.</summary>
    public readonly Event onAvailableChest = new();

    /// <summary>The number of medals changed.</summary>
    public readonly Event onChangeStateChest = new();

    public int medalsTotal;

    public override string id => "duels";

    private static PlayerCacheVars vars => Player.current.cache.vars;
    protected override float refillSeconds => vars.chestDuelCooldown;

    public override string GetAdjective() => Localization.GetMessage("ChestDuels.Duels");

    /// <summary>Whether the player still collects for his next chest.</summary>
    public bool isAvailableMedals() => medalsTotal < vars.medalsToUnlock;

    public void ReportMedals(int medalsNum)
    {
        if (!isAvailableMedals())
            return;
        medalsTotal += medalsNum;
        ClampMedalsTotal();
        onChangeStateChest.Fire();
    }

    /// <summary>There are medals only for the chests that wait.</summary>
    public void ClampMedalsTotal() => medalsTotal = Math.Min(medalsTotal, vars.medalsToUnlock * count);

    /// <summary>Opens a chest for medals.</summary>
    public IEnumerator Consume(ValueRef<bool> flag)
    {
        if (count > 0 && !isAvailableMedals())
            yield return Run(Order(ChestType.Duel, free, flag, whenPaid: Take));
    }

    private void Take()
    {
        if (count == MaxStored)
            _timeSinceChest = 0;
        count--;
        medalsTotal = Math.Max(0, medalsTotal - vars.medalsToUnlock);
        onAvailableChest.Fire();
        onChangeStateChest.Fire();
    }

    public override void Step(float dt)
    {
        var before = count;
        base.Step(dt);
        StepDuel(dt);
        if (count > before)
            onAvailableChest.Fire();
    }

    public override void WriteJson(JObject data)
    {
        data["medals"] = medalsTotal;
        base.WriteJson(data);
        data["duelAvailable"] = isDuelAvailable;
        if (!isDuelAvailable)
            data["duelTimer"] = _timeBeforeDuel;
    }

    public override void ReadJson(JObject? data)
    {
        medalsTotal = data.Int("medals");
        if (data?.ContainsKey("available0") == true)
            ReadFormerJson(data);
        else
            ReadRefill(data);
        ClampMedalsTotal();
        isDuelAvailable = data is null || data.Bool("duelAvailable");
        _timeBeforeDuel = isDuelAvailable ? 0 : Math.Max(0, data.Float("duelTimer"));
    }

    private void ReadRefill(JObject? data)
    {
        base.ReadJson(data);
        // A time below 0 makes the next chest come later.
        if (count < MaxStored)
            _timeSinceChest = data.Float("time");
    }

    /// <summary>Each of the two chests once had a timer of its own.</summary>
    private void ReadFormerJson(JObject data)
    {
        var (first, second) = (data.Bool("available0"), data.Bool("available1"));
        count = (first ? 1 : 0) + (second ? 1 : 0);
        _timeSinceChest = count == MaxStored ? 0 : Math.Max(0, data.Float(first ? "time1" : "time0"));
    }
}
