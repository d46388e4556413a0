/*
 * Keeps the player's owned creatures as one entry per name, along with the separate list of
 * special units. AddUnits and GiftUnits change an entry's amount and then go through ReportAmount,
 * which refreshes the current squad if the creature is in it before it announces the change. The
 * strength of the army is calculated anew from these entries at each call.
 */
namespace Hexbanner;

public sealed partial class Player
{
    public enum CreatureSource { Chest, Refill, Shop, Offer, Gift }

    public PlayerUnitData? GetAvaliableUnit(string name) => _unitsAvailable.Find(unit => unit.name == name);

    /// <summary>Adds creatures to the army. <paramref name="gifted"/> are those that the server didn't let him give to a clan mate.</summary>
    public PlayerUnitData? AddUnits(
        CreatureMetadata? unit, int amount, CreatureSource source = CreatureSource.Chest, bool gifted = false)
    {
        if (unit == null || amount < 1)
            return null;
        var owned = GetAvaliableUnit(unit.className);
        var isNew = owned is null;
        // Starts at 0, because the amount is added below for new and known creatures alike.
        if (owned is null)
            _unitsAvailable.Add(owned = new PlayerUnitData(unit.className, 0));
        CountSource(owned, amount, source);
        owned.amount = AddSafely(owned.amount, amount);
        if (gifted)
            owned.giftedAmount -= amount;
        // Fired only after the counters are updated, so that listeners see the new creature with
        // its amount.
        if (isNew)
            onUnitsAvailableChanged.Fire(this, owned);
        ReportAmount(owned, amount);
        return owned;
    }

    private static void CountSource(PlayerUnitData unit, int amount, CreatureSource source)
    {
        // Chest has no case of its own: the reference stays on its counter unless the switch
        // points it elsewhere.
        ref var counter = ref unit.amountChest;
        switch (source)
        {
            case CreatureSource.Refill: counter = ref unit.amountRefill; break;
            case CreatureSource.Shop: counter = ref unit.amountShop; break;
            case CreatureSource.Offer: counter = ref unit.amountOffer; break;
            case CreatureSource.Gift: counter = ref unit.amountGift; break;
        }
        counter = AddSafely(counter, amount);
    }

    /// <summary>Removes creatures that are given to a clan mate. At least one of each kind is kept.</summary>
    public bool GiftUnits(CreatureMetadata? unit, int amount)
    {
        // Of 5 creatures, 4 can be given; a request for 5 is refused and changes nothing.
        if (unit == null || amount <= 0 || GetAvaliableUnit(unit.className) is not { } owned || amount >= owned.amount)
            return false;
        owned.amount -= amount;
        owned.giftedAmount += amount;
        ReportAmount(owned, -amount);
        return true;
    }

    private void ReportAmount(PlayerUnitData unit, int delta)
    {
        // Squads hold the same object as the army's list, so the new amount is already in them;
        // only morale and listeners need the update.
        if (_unitsPicked[currentPreset].Contains(unit))
            ReportSquad();
        onUnitsCountChanged.Fire(this, new(unit, delta));
    }

    /// <summary>The strength of the whole army, which is shown in rankings.</summary>
    public long CalculateTotalStrengthArmy()
    {
        long sum = 0;
        foreach (var unit in _unitsAvailable)
            if (CreatureMetadata.Find(unit.name) is { } creature)
                sum += GetStrength(creature, unit.amount);
        return sum;
    }

    /// <summary>A stack too small to count has the strength that every kind has.</summary>
    private static long GetStrength(CreatureMetadata creature, int amount)
    {
        var row = (int)creature.rareness;
        var (worth, factor) = (Tables.ArmyStrengthRatio[row, 0], Tables.ArmyStrengthRatio[row, 1]);
        var size = (long)amount * creature.leadership / Tables.ArmyStrengthRatio[row, 2];
        // The logarithm of a size below 1 would be negative or infinite. A size of 1 adds nothing
        // to worth; a size of 20 with a factor of 100 adds 300.
        return size < 1 ? worth : worth + (long)Math.Round(Math.Log(size) * factor);
    }

    public int GetSpecialUnitAttempts(string name) => _specialUnits.Find(unit => unit.name == name)?.attempts ?? 0;

    public void TryAddSpecialUnit(string name)
    {
        if (!_specialUnits.Exists(unit => unit.name == name))
            _specialUnits.Add(new(name, 0));
    }

    public void RefreshSpecialUnits(string name, int attempts)
    {
        TryAddSpecialUnit(name);
        // Never null, because the line before adds a missing entry. The attempts are replaced, not
        // added up.
        _specialUnits.Find(unit => unit.name == name)!.attempts = attempts;
    }

    public void RemoveSpecialUnit(string name)
    {
        if (_specialUnits.FindLastIndex(unit => unit.name == name) is >= 0 and var place)
            _specialUnits.RemoveAt(place);
    }
}
