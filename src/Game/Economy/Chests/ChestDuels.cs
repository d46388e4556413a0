using System.Collections;

namespace Hexbanner;

/// <summary>A chest that is opened with medals of won duels.</summary>
public sealed partial class ChestDuels : RefillingChest
{
    public const int MaxChests = MaxStored;

    /// <summary>Fires when the number of chests has changed.</summary>
    public readonly Event onAvailableChest = new();

    /// <summary>Fires when the number of medals has changed.</summary>
    public readonly Event onChangeStateChest = new();

    public int medalsTotal;

    public override string id => "duels";

    private static PlayerCacheVars vars => Player.current.cache.vars;
    protected override float refillSeconds => vars.chestDuelCooldown;

    public override string GetAdjective() => Localization.GetMessage("ChestDuels.Duels");

    /// <summary>Whether the player lacks medals for the next chest.</summary>
    public bool isAvailableMedals() => medalsTotal < vars.medalsToUnlock;

    public void ReportMedals(int medalsNum)
    {
        if (!isAvailableMedals())
            return;
        medalsTotal += medalsNum;
        ClampMedalsTotal();
        onChangeStateChest.Fire();
    }

    /// <summary>Limits the medals to those needed for the stored chests.</summary>
    public void ClampMedalsTotal() => medalsTotal = Math.Min(medalsTotal, vars.medalsToUnlock * count);

    /// <summary>Opens a chest for medals.</summary>
    public IEnumerator Consume(ValueRef<bool> flag)
    {
        if (count > 0 && !isAvailableMedals())
            yield return Order(new ChestOperation(ChestType.Duel, free), flag);
    }

    public override void Take()
    {
        base.Take();
        ChangeMedals(-vars.medalsToUnlock);
    }

    public override void Return()
    {
        base.Return();
        ChangeMedals(vars.medalsToUnlock);
    }

    private void ChangeMedals(int change)
    {
        medalsTotal = Math.Max(0, medalsTotal + change);
        ClampMedalsTotal();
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
        // Negative values are kept: they delay the next chest.
        if (count < MaxStored)
            _timeSinceChest = data.Float("time");
    }

    /// <summary>Older saves have a timer for each of the two chests.</summary>
    private void ReadFormerJson(JObject data)
    {
        var first = data.Bool("available0");
        var second = data.Bool("available1");
        count = (first ? 1 : 0) + (second ? 1 : 0);
        _timeSinceChest = count == MaxStored ? 0 : Math.Max(0, data.Float(first ? "time1" : "time0"));
    }
}
