/*
 * Returns the player in memory to an empty state, in two stages. Reset clears currencies, army,
 * items, pending operations and random generators, and both Restart and Logout call it before
 * anything new is loaded or created. ResetProgress adds the progress, win streaks and collected
 * reports, and Logout runs it right after Reset.
 */
namespace Hexbanner;

public sealed partial class Player
{
    /// <summary>Resets the player, except for values that loading a save always overwrites.</summary>
    public void Reset()
    {
        hasContent = false;
        refreshStatus = false;
        isGlobalTop = false;
        lastBattleWin = false;
        isRaidbossHost = false;
        needCheckNode = false;
        userId = 0;
        level = 0;
        xp = 0;
        gold = 0;
        diamonds = 0;
        runes = 0;
        _runeRecoveryTime = 0;
        _allEarnedGold = 0;
        _allSpendGold = 0;
        _allEarnedDiamond = 0;
        _allSpendDiamond = 0;
        allOpenChestFree = 0;
        allFreeAutobattleAttempts = 0;
        medalsReported = 0;
        ResetArmy();
        ResetItems();
        SpellsReset();
        variables = new JObject();
        worldMapData = new JObject();
        pendingDuel = null;
        seenUnits.Clear();
        _parcelsConsumed.Clear();
        _parcelsConsumedRecently.Clear();
        _parcelsConsumedDump.Clear();
        ReadParts(null, Clock.utcNow);
        _log.Clear();
        _logDumped.Clear();
        _starsDumped = 0;
        // Forgets the pending operations without rolling them back.
        ResetExchangeOperations();
        // Sets the seed counts to 0, so a generator draws a new seed at its next use unless a
        // loaded save restores its state.
        RandomReset();
        DuelsTopPopup.ClearCache();
        ClansPopupTop.ClearCache();
    }

    private void ResetArmy()
    {
        ResetPresets();
        // Empties the slots but keeps the inner arrays themselves.
        foreach (var squad in _unitsPicked)
            Array.Clear(squad);
        foreach (var morale in _unitsMorale)
            Array.Clear(morale);
        _specialUnits.Clear();
        _unitsAvailable.Clear();
        _factions.Clear();
        // Null lets InitializeStartFaction choose a faction with its ??= assignment.
        currentFaction = null;
    }

    private void ResetPresets()
    {
        currentPreset = 0;
        mainEquipPreset = 0;
        currentEquipPreset = 0;
        arenaPreset = 0;
        duelPreset = 0;
        commonPreset = 0;
        campaignPreset = 0;
        bossPreset = 0;
        survivalPreset = 0;
    }

    private void ResetItems()
    {
        Array.Clear(_itemResources);
        Array.Clear(_presetsEquip);
        _items.Clear();
        // Player.Step advances this list on its own, so clearing only _items would leave discarded
        // items ticking.
        _itemsTicking.Clear();
        _itemsEnchantCooldown = 0;
        _itemsEnchantCooldownTimestamp = 0;
        Array.Clear(_equippedItems);
        foreach (var preset in _extraEquippedItems)
            Array.Clear(preset);
        _state.Clear();
        _stateDirty = false;
    }

    /// <summary>Resets what <see cref="Reset"/> leaves, so that the next account doesn't start with it.</summary>
    private void ResetProgress()
    {
        ReadProgress(new JObject());
        // NoFury is 100 percent, which GetCurrentFury turns into a factor of 1, so a neutral
        // streak is 100 and not 0.
        _campaignWinStreak = NoFury;
        _volcanoWinStreak = NoFury;
        _sandWinStreak = NoFury;
        huntFactionTimer = 0;
        huntAttemptTimer = 0;
        // Empties the event's list as well as its counter. The event id and the other counter
        // follow below, so lists and counters start over together.
        ClearEventmainCounter();
        ClearAdditionalContentData();
        _eventmainId = 0;
        _additionalCounter = 0;
        isImportant = false;
        _grabbedImportant = false;
        shouldSave = false;
    }
}
