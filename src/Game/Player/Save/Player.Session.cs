/*
 * Runs the player's session: loading at startup, restarting, logging out and starting a new game.
 * The public methods for this are coroutines, so a call does nothing until it is enumerated, and
 * they wait for SaveManager before going on. Restart and StartNewGame build on Logout, which wipes
 * the memory first and then, depending on the mode, the stored data. StartNewGame afterwards fills
 * in the starting currencies, faction, units and first squad.
 */
using System.Collections;

namespace Hexbanner;

public sealed partial class Player
{
    private const int StartGold = 1000;
    private const int StartDiamonds = 50;
    private const int StartLeadership = 200;

    protected override void DoAwake()
    {
        foreach (var plugin in _plugins)
            plugin.Initialize(this);
        NotificationManager.RegisterNotifications(t_allNotifications);
        NotificationManager.Register(NotificationType.Badge | NotificationType.Sound | NotificationType.Alert, true);
        NotificationManager.CancelAllLocalNotifications();
        hostBehaviour.StartCoroutine(LoadAccount());
    }

    /// <summary>Loads the account from disk. That is synchronous, so the player is loaded at his first use.</summary>
    private IEnumerator LoadAccount()
    {
        var account = SaveManager.LoadCache(this);
        yield return account;
        isLoaded = true;
    }

    /// <summary>Resets everything to the state after the start of the program.</summary>
    public IEnumerator Restart()
    {
        // With None, Logout skips the steps of SaveManager, so LoadAccount can read the account
        // again below. Offline, only Reset clears the player, without ResetProgress.
        if (isOnline)
            yield return Logout(RemoveMode.None);
        isOnline = false;
        Reset();
        cache.Reset();
        isLoaded = false;
        yield return LoadAccount();
    }

    /// <summary>
    /// None stops once the memory is reset. SaveDelete also waits for PutAway. Any other mode goes
    /// on to log out of the provider, reset the cache and wait for DeleteCache.
    /// </summary>
    public IEnumerator Logout(RemoveMode mode)
    {
        Remote.ClearRemoteSession();
        isOnline = false;
        Reset();
        ResetProgress();
        if (mode == RemoveMode.None)
            yield break;
        var deleted = SaveManager.PutAway(this);
        yield return deleted;
        if (mode == RemoveMode.SaveDelete)
            yield break;
        RegisterProvider.Logout();
        cache.Reset();
        deleted = SaveManager.DeleteCache(this);
        yield return deleted;
    }

    public IEnumerator StartNewGame(CreatureFaction faction)
    {
        // Has to come first, because it resets the level, currencies and units that are set below.
        yield return Logout(RemoveMode.SaveDelete);
        level = 1;
        gold = StartGold;
        // The starting amount counts as earned, so earned minus spent equals the balance: 1000 - 0
        // = 1000.
        _allEarnedGold = StartGold;
        _allSpendGold = 0;
        diamonds = StartDiamonds;
        _allEarnedDiamond = StartDiamonds;
        _allSpendDiamond = 0;
        runes = this.GetMaxRunes();
        InitializeStartFaction(faction);
        ResetPresets();
        hasContent = true;
        lastTimeSaveUtc = Clock.utcNow;
        LogAction("start", new JObject
        {
            ["gold"] = gold,
            ["diamonds"] = diamonds,
            ["faction"] = faction.ToString(),
            ["units"] = _unitsAvailable
                .Select(unit => (JValue)new JObject { ["id"] = unit.name, ["count"] = unit.amount })
                .ToJArray(),
        });
    }

    public void InitializeStartFaction(CreatureFaction faction)
    {
        if (GetFaction(faction) is null)
        {
            var added = new PlayerFactionData(faction) { isBought = true };
            // Keeps the list ordered by enum value: the faction goes before the first greater one,
            // or to the end if FindIndex returns -1. With values 1 and 4 owned, 3 is inserted at
            // index 1.
            var place = _factions.FindIndex(owned => owned.faction > faction);
            _factions.Insert(place < 0 ? _factions.Count : place, added);
            added.Activate();
        }
        currentFaction ??= _factions[0];
        // Each of the two creatures gets the full 200 leadership, not a share of it. The division
        // rounds down: a leadership of 30 gives 6 units, and one above 200 gives 0, so that
        // creature is skipped.
        foreach (var creature in CreatureMetadata.GetUnlockedFromFactionOrdered(faction).Take(2))
            if (StartLeadership / creature.leadership is > 0 and var amount)
                AddStartUnit(creature, amount);
        UpdateMorale();
        onUnitsPickedChanged.Fire(this);
    }

    private void AddStartUnit(CreatureMetadata creature, int amount)
    {
        // A unit that is already owned is only raised to the starting amount, never lowered: 3
        // becomes 6, but 10 stays 10. No event is fired and the squad stays as it is.
        if (GetAvaliableUnit(creature.className) is { } owned)
        {
            owned.amount = Math.Max(owned.amount, amount);
            return;
        }
        var unit = new PlayerUnitData(creature.className, amount) { amountChest = amount };
        _unitsAvailable.Add(unit);
        onUnitsAvailableChanged.Fire(this, unit);
        onUnitsCountChanged.Fire(this, new PlayerUnitsCountChangedEventData(unit, 0));
        JoinStartSquad(creature, unit);
    }

    /// <summary>
    /// Adds a creature to the first squad. The first one is placed in the middle of the front, the second behind it.
    /// </summary>
    private void JoinStartSquad(CreatureMetadata creature, PlayerUnitData unit)
    {
        // A creature that would exceed the level limit remains available but isn't placed.
        if (squad.Sum(GetLevel) + creature.level > MaxSquadLevel)
            return;
        // The first creature goes to the first free slot. When the second joins, both move to
        // indexes 1 and 2, so the first must be read before the array is cleared. In other cases
        // the unit takes a free slot, and a full squad stays unchanged.
        if (GetPickedUnitCount() == 1)
        {
            var first = squad.First(member => member is not null);
            Array.Clear(squad);
            (squad[1], squad[2]) = (first, unit);
        }
        else if (Array.IndexOf(squad, null) is >= 0 and var free)
            squad[free] = unit;
    }
}
