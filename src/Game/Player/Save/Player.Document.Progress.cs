/*
 * Saves and loads balances, counters, timers and the chosen squads as JSON. WriteBalances pairs
 * with ReadBalances and WriteProgress with ReadProgress, under the same keys, so a renamed key
 * must change on both sides or the old value is lost. Values used as an index are brought into
 * range on loading: the level by a clamp, the presets by ToPreset.
 */
namespace Hexbanner;

public sealed partial class Player
{
    private void WriteBalances(JObject save)
    {
        save["level"] = level;
        save["xp"] = xp;
        save["gold"] = gold;
        save["allEarnedGold"] = (long)_allEarnedGold;
        save["allSpendGold"] = (long)_allSpendGold;
        save["diamonds"] = diamonds;
        save["allEarnedDiamonds"] = (long)_allEarnedDiamond;
        save["allSpendDiamonds"] = (long)_allSpendDiamond;
        save["allOpenChestFree"] = allOpenChestFree;
        save["allFreeAutobattleAttempts"] = allFreeAutobattleAttempts;
        save["runes"] = runes;
        // Saved as a number, so the order of the factions in the enum must not change.
        save["freezedFaction"] = (int)freezedFaction;
        save["runesRecovery"] = _runeRecoveryTime;
        // Multiplies as long, because a large army can exceed an int: 100,000 units with
        // leadership 50,000 make 5,000,000,000. Creatures without metadata count as 0.
        // ReadBalances doesn't load this sum, as it follows from the units.
        save["allStrengthArmy"] =
            _unitsAvailable.Sum(unit => (long)unit.amount * (CreatureMetadata.Find(unit.name)?.leadership ?? 0));
        save["totalStrengthArmy"] = CalculateTotalStrengthArmy();
    }

    private void ReadBalances(JObject json)
    {
        // The level is an index into Tables.Levels, so it must stay between 1 and the last row. A
        // level of 0 becomes 1.
        level = Math.Clamp(json.Int("level"), 1, Tables.Levels.Length - 1);
        xp = Math.Max(0, json.Int("xp"));
        gold = json.Int("gold");
        diamonds = json.Int("diamonds");
        // This one key decides for all four totals. Gold and diamonds must be read before it,
        // because they stand in for the missing totals.
        if (json.IsNull("allEarnedGold"))
            // Old saves have no totals: the current balances count as earned.
            (_allEarnedGold, _allSpendGold, _allEarnedDiamond, _allSpendDiamond) = (gold, 0, diamonds, 0);
        else
        {
            _allEarnedGold = Total("allEarnedGold");
            _allSpendGold = Total("allSpendGold");
            _allEarnedDiamond = Total("allEarnedDiamonds");
            _allSpendDiamond = Total("allSpendDiamonds");
        }
        allOpenChestFree = json.Int("allOpenChestFree");
        allFreeAutobattleAttempts = json.Int("allFreeAutobattleAttempts");
        // A negative time would make no sense for a timer, so it starts from 0.
        _runeRecoveryTime = Math.Max(0, json.Float("runesRecovery"));

        // Limits the saved long to an int: 3,000,000,000 becomes 2,147,483,647, where a plain cast
        // would wrap to a negative number.
        int Total(string key) => (int)Math.Clamp(json.Long(key), int.MinValue, int.MaxValue);
    }

    /// <summary>Writes counters, timers and the last used squads.</summary>
    private void WriteProgress(JObject save)
    {
        save["chestToCollect"] = chestToCollect;
        save["reachedMaxLevel"] = reachedMaxLevel;
        save["totalNodeChecks"] = totalNodeChecks;
        save["campaignWinStreak"] = _campaignWinStreak;
        save["volcanoWinStreak"] = _volcanoWinStreak;
        save["sandWinStreak"] = _sandWinStreak;
        save["lastReadTextMessageId"] = lastReadTextMessageId;
        save["isGlobalTop"] = isGlobalTop;
        save["timeWatchingBoss"] = timeWatchingBoss;
        save["timeLastCampaignWin"] = _timeLastCampaignWin;
        save["timeLastVolcanoWin"] = _timeLastVolcanoWin;
        save["timeLastSandWin"] = _timeLastSandWin;
        save["reserveEmailTimer"] = reserveEmailTimer;
        save["totalReserveShow"] = totalReserveShow;
        // Stored as a number and cast back in ReadProgress, so existing values of the enum must
        // keep their numbers.
        save["additionalContentType"] = (int)additionalContentType;
        save["teamFightBattleTimer"] = teamFightBattleTimer;
        save["teamFightCancelTimer"] = teamFightCancelTimer;
        // The six presets that follow are indexes of squads, one for each kind of battle.
        save["onlineArenaId"] = onlineArenaId;
        save["arenaPreset"] = arenaPreset;
        save["duelPreset"] = duelPreset;
        save["bossPreset"] = bossPreset;
        save["survivalPreset"] = survivalPreset;
        save["commonPreset"] = commonPreset;
        save["campaignPreset"] = campaignPreset;
        save["newTaskAlert"] = newTaskAlert;
        save["seasonId"] = seasonId;
        save["watchedEventmainId"] = watchedEventmainId;
        save["starsEarned"] = starsEarned;
    }

    private void ReadProgress(JObject json)
    {
        chestToCollect = json.Int("chestToCollect");
        reachedMaxLevel = json.Int("reachedMaxLevel");
        totalNodeChecks = json.Int("totalNodeChecks");
        _campaignWinStreak = json.Int("campaignWinStreak");
        _volcanoWinStreak = json.Int("volcanoWinStreak");
        _sandWinStreak = json.Int("sandWinStreak");
        lastReadTextMessageId = json.Long("lastReadTextMessageId");
        isGlobalTop = json.Bool("isGlobalTop");
        // This is a point in time, unlike the other times here, which are plain float values.
        timeWatchingBoss = json.DateTime("timeWatchingBoss");
        _timeLastCampaignWin = json.Float("timeLastCampaignWin");
        _timeLastVolcanoWin = json.Float("timeLastVolcanoWin");
        _timeLastSandWin = json.Float("timeLastSandWin");
        reserveEmailTimer = json.Float("reserveEmailTimer");
        totalReserveShow = json.Int("totalReserveShow");
        additionalContentType = (AdditionalContentType)json.Int("additionalContentType");
        teamFightBattleTimer = json.Float("teamFightBattleTimer");
        teamFightCancelTimer = json.Float("teamFightCancelTimer");
        onlineArenaId = json.Int("onlineArenaId");
        newTaskAlert = json.Bool("newTaskAlert");
        seasonId = json.Int("seasonId");
        watchedEventmainId = json.Int("watchedEventmainId");
        starsEarned = json.Int("starsEarned");
        // The presets have a reader of their own, because each needs a check of its range.
        ReadChosenPresets(json);
    }

    /// <summary>
    /// These are all indexes of squads, so they use the default count of ReadPreset; the equipment
    /// sets have another limit and are read in ReadEquipment.
    /// </summary>
    private void ReadChosenPresets(JObject json)
    {
        arenaPreset = ReadPreset(json, "arenaPreset");
        duelPreset = ReadPreset(json, "duelPreset");
        bossPreset = ReadPreset(json, "bossPreset");
        survivalPreset = ReadPreset(json, "survivalPreset");
        commonPreset = ReadPreset(json, "commonPreset");
        campaignPreset = ReadPreset(json, "campaignPreset");
        // Written by WriteSquads and not by WriteProgress.
        currentPreset = ReadPreset(json, "currentPreset");
    }

    /// <summary>Replaces invalid indexes of squads and equipment by 0, because they are used without checks.</summary>
    private static int ReadPreset(JValue? json, string key, int count = PresetCount) => ToPreset(json.Int(key), count);

    /// <summary>
    /// The cast turns a negative number into a very large one, so one comparison checks both ends.
    /// With a count of 3, the index 2 stays, while 3 and -1 become 0.
    /// </summary>
    private static int ToPreset(int preset, int count) => (uint)preset < count ? preset : 0;
}
