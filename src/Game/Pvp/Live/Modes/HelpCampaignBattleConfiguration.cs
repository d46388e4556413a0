/*
 * Turns the raid's setup of two players against an AI into a battle of the campaign. The
 * constructor finds the battle in the campaign data, takes its loot and picks the scene; the raid
 * class still creates the sides, and this class then adjusts the AI. Both devices play the battle
 * and settle their own gold. Only the device with _host set writes the campaign's log entries,
 * reports to the world map and updates the campaign fury.
 */
namespace Hexbanner;

/// <summary>A campaign battle in which a clan member helps. Its result only counts for the player who asked for help.</summary>
public sealed class HelpCampaignBattleConfiguration : RaidbossBattleConfiguration
{
    /// <summary>
    /// Inclusive: a player of level 6 loses no gold by a defeat, one of level 7 can.
    /// </summary>
    private const int HighestLevelWithoutLoss = 6;

    public readonly string _campaign, _battle;

    // The event on the host's map. The base class's fields stay empty, because this class notifies the map itself.
    private readonly string _nodeName, _eventName;

    private readonly float _difficultyFactor, _furyFactor;
    private readonly ItemResourcesConfiguration? _loot;
    private readonly bool _host;
    private readonly bool _isAdditionalContent;
    private readonly AdditionalContentType _contentType;

    /// <summary>
    /// The base constructor runs first, so the session needs a third player here too, and the
    /// raid's arena is replaced at the end. Without a usable "sc" the scene is named after the
    /// battle: campaign "c1" and battle "1_4" give "battle.c1.1_4".
    /// </summary>
    private HelpCampaignBattleConfiguration(NetworkConnection connection, JValue session) : base(connection, session)
    {
        var rules = session.Object("campaignParams");
        _campaign = rules.String("campaign") ?? "";
        _battle = rules.String("battle") ?? "";
        _nodeName = rules.String("nodeName") ?? "";
        _eventName = rules.String("eventName") ?? "";
        _furyFactor = rules.Float("furyFactor", 1);
        _difficultyFactor = rules.Float("difficultyFactor", 1);
        _isAdditionalContent = rules.Bool("isAdditionalContent");
        _contentType = (AdditionalContentType)rules.Int("contentType");
        storyFuryPercent = rules.Int("storyFuryPercent");
        storyFuryTimer = rules.Float("storyFuryTimer");
        _host = session.Bool("host");
        // A battle that can't be found stops the construction here, before a scene is chosen for
        // it.
        var data = CampaignData.current ?? throw new InvalidOperationException("No campaign data in resources");
        var entry = data.FindBattle(_campaign, _battle)
            ?? throw new InvalidOperationException($"No battle found: {_campaign}, {_battle}");
        _loot = ItemResourcesConfiguration.FromJson(entry.Object("loot"));
        // The name of the arena comes from the other device.
        scene = rules.String("sc") is { } arena && Scenes.Has(arena) ? arena : $"battle.{_campaign}.{_battle}";
    }

    /// <summary>
    /// Hides the raid's factory but doesn't override it, as both are static. A caller has to name
    /// this class, or it gets a plain raid.
    /// </summary>
    public static new HelpCampaignBattleConfiguration CreateConfiguration(NetworkConnection connection, JValue session) =>
        new(connection, session);

    public string BattleType => _campaign;
    public string NodeType => _battle;

    public override bool GetEnemySlot(int index, out BattleSlotConfiguration slot, out int outerMorale)
    {
        slot = default;
        outerMorale = OwnMorale;
        // An army with more stacks than the table has rows uses the last row.
        var size = Math.Min(enemy.army?.Length ?? 0, Tables.UnitPlacement.Length);
        // The row for an army of this size lists the slot of each stack, and the search turns that
        // around. If the row for three stacks were 1, 3, 5, slot 3 would get the stack at index 1
        // and slot 2 would stay empty. An empty army gives -1, because there is no row for it.
        var place = size == 0 ? -1 : Array.IndexOf(Tables.UnitPlacement[size - 1], index);
        return place >= 0 && GetSlot(enemy, place, out slot);
    }

    public override BattlePlayerBase? CreateBattlePlayer(PlayerLocation location, GameObject host)
    {
        var side = base.CreateBattlePlayer(location, host);
        // Only the boss's side is an AI player. The local side, the partner and null go back
        // unchanged.
        if (side is not BattleCpuPlayer ai)
            return side;
        // A factor of 1 leaves the AI's own difficulty as it is, while the fury factor is set in
        // any case.
        if (_difficultyFactor != 1)
            ai.adjustDifficulty = _difficultyFactor;
        ai.adjustFury = _furyFactor;
        return side;
    }

    public override void AwakeBattleScene(BattleScene scene)
    {
        base.AwakeBattleScene(scene);
        ItemResourcesBattleScript.AddTo(scene, _loot);
        // The helper's scene isn't marked, even if the battle belongs to additional content.
        scene.isAdditionalContent = _isAdditionalContent && _host;
    }

    public override void GetPossibleItemResources(List<string> target) => _loot?.AddIds(target);

    /// <summary>
    /// Unlike in the raid, a lost connection doesn't lower a reward here. Each notice clears its
    /// flag and so appears once; if both are pending, the local one comes first and the other waits
    /// for the next call.
    /// </summary>
    public override PopupBase? ShowOfflinePopup()
    {
        if (offlineModes.HasFlag(PvpBattleOfflineMode.LocalSurrender))
            return null;
        if (_showLocalDisconnect == true)
        {
            _showLocalDisconnect = false;
            return Alert("PvpRemoteBattlePlayer.LostConnection");
        }
        if (_showRemoteDisconnect != true)
            return null;
        _showRemoteDisconnect = false;
        return Alert("RaidbossBattleConfiguration.Retreat");
    }

    public override void BattleStart(BattleScene scene)
    {
        base.BattleStart(scene);
        if (!_host)
            return;
        var log = Describe();
        log["army"] = GetPlayerArmyLog();
        Player.current.LogAction("battle.campaign.start", log);
    }

    public override void BattleEnd(BattleScene scene, bool win)
    {
        base.BattleEnd(scene, win);
        if (!_host)
            return;
        var log = Describe();
        FillBattleEndLog(scene, log);
        Player.current.LogAction("battle.campaign.end", log);
        NoteResult(win);
    }

    private JObject Describe() => new() { ["campaign"] = _campaign, ["battle"] = _battle };

    public override void ConfigureBattleResult(BattleScene scene)
    {
        // Comes before the base settlement, so the map gets the gold as it stands before that
        // step.
        if (_host)
            ReportToMap(scene);
        // Both factors are fixed at 1, and the raid's own settlement is left out: no drawn
        // resources, no extra gold for victory and no raid factor on the experience.
        ConfigureBattleResultBase(scene, 1, 1);
        if (!BattleResult.win && Player.current.level <= HighestLevelWithoutLoss)
        {
            BattleResult.goldPlus = 0;
            BattleResult.goldMinus = 0;
        }
    }

    /// <summary>
    /// A victory is reported without details, a defeat also with its gold and the round reached.
    /// Additional content sends no event to the map, but a victory there still updates the fury.
    /// </summary>
    private void ReportToMap(BattleScene scene)
    {
        if (!_isAdditionalContent)
        {
            var result = new JObject { ["win"] = BattleResult.win, ["finishedOn"] = Clock.utcNow };
            if (!BattleResult.win)
                (result["gold"], result["round"]) = (BattleResult.gold, scene.currentRound);
            result["id"] = GlobalRandom.Range(int.MinValue, int.MaxValue);
            WorldMap.NotifyEvent(_nodeName, _eventName, result);
        }
        if (BattleResult.win)
            Player.current.UpdateCampaignFury(storyFuryPercent, storyFuryTimer, _contentType);
    }
}
