namespace Hexbanner;

public sealed partial class Player
{
    /// <summary>An empty player. What a save always sets anew is left to it.</summary>
    public void Reset()
    {
        (hasContent, refreshStatus, isGlobalTop) = (false, false, false);
        (lastBattleWin, isRaidbossHost, needCheckNode) = (false, false, false);
        (userId, level, xp, gold, diamonds, runes, _runeRecoveryTime) = (0, 0, 0, 0, 0, 0, 0);
        (_allEarnedGold, _allSpendGold, _allEarnedDiamond, _allSpendDiamond) = (0, 0, 0, 0);
        (allOpenChestFree, allFreeAutobattleAttempts, medalsReported) = (0, 0, 0);
        ResetArmy();
        ResetItems();
        SpellsReset();
        (variables, worldMapData, pendingDuel) = (new JObject(), new JObject(), null);
        seenUnits.Clear();
        _parcelsConsumed.Clear();
        _parcelsConsumedRecently.Clear();
        _parcelsConsumedDump.Clear();
        ReadParts(null, Clock.utcNow);
        _log.Clear();
        _logDumped.Clear();
        _starsDumped = 0;
        ResetExchangeOperations();
        RandomReset();
        DuelsTopPopup.ClearCache();
        ClansPopupTop.ClearCache();
    }

    private void ResetArmy()
    {
        ResetPresets();
        foreach (var squad in _unitsPicked)
            Array.Clear(squad);
        foreach (var morale in _unitsMorale)
            Array.Clear(morale);
        _specialUnits.Clear();
        _unitsAvailable.Clear();
        _factions.Clear();
        currentFaction = null;
    }

    private void ResetPresets()
    {
        (currentPreset, mainEquipPreset, currentEquipPreset, arenaPreset, duelPreset) = (0, 0, 0, 0, 0);
        (commonPreset, campaignPreset, bossPreset, survivalPreset) = (0, 0, 0, 0);
    }

    private void ResetItems()
    {
        Array.Clear(_itemResources);
        Array.Clear(_presetsEquip);
        _items.Clear();
        _itemsTicking.Clear();
        (_itemsEnchantCooldown, _itemsEnchantCooldownTimestamp) = (0, 0);
        Array.Clear(_equippedItems);
        foreach (var preset in _extraEquippedItems)
            Array.Clear(preset);
        _state.Clear();
        _stateDirty = false;
    }

    /// <summary>What <see cref="Reset"/> leaves, so that the next account doesn't begin with it.</summary>
    private void ForgetProgress()
    {
        ReadProgress(new JObject());
        (_campaignWinStreak, _volcanoWinStreak, _sandWinStreak) = (NoFury, NoFury, NoFury);
        (huntFactionTimer, huntAttemptTimer) = (0, 0);
        ClearEventmainCounter();
        ClearAdditionalContentData();
        (_eventmainId, _additionalCounter) = (0, 0);
        (isImportant, _grabbedImportant, shouldSave) = (false, false, false);
    }
}
