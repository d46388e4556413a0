/*
 * Decides what a tap on a building or stone in the city opens, and how closed ones look and
 * explain themselves. The entry routine calls ConfigureBuildings early for looks and tooltips,
 * WireStones once the status request is over, and WireBuildings near its end, so buildings are
 * visible before they react. A tap passes through Wire, which holds it back while the game saves
 * or controls are locked, and often through FromLevel, which opens a popup or names the level
 * needed. Looks, tooltips and taps share the level constants, so a changed limit moves them
 * together.
 */
using System.Collections;

namespace Hexbanner;

// What each building opens, and from which level on.
public sealed partial class CityScreen
{
    /// <summary>
    /// The limits are inclusive: with 3 here, a level 2 player finds the market closed and a level
    /// 3 player finds it open. The news indicators compare against the same constants.
    /// </summary>
    private const int MinLevelOfMarket = 3;
    private const int MinLevelOfForge = 4;

    /// <summary>Level that opens the library and the tavern.</summary>
    private const int MinLevelOfMagic = 5;

    /// <summary>
    /// Covers both the arena building and the duels stone.
    /// </summary>
    private const int MinLevelOfDuels = 6;

    /// <summary>Level that opens the clans and the fair.</summary>
    private const int MinLevelOfClans = 7;

    /// <summary>
    /// The getters ask Popup.Prototype on each read. The preload routines read them just for that
    /// effect and drop the result.
    /// </summary>
    private static ArmySelectPopup armyScreenPrototype => Popup.Prototype<ArmySelectPopup>();
    private static Shop2Popup shopPopupPrototype => Popup.Prototype<Shop2Popup>();
    private static HeroTavernPopup tavernPopupPrototype => Popup.Prototype<HeroTavernPopup>();
    private static CraftItemsPopup craftItemsPopupPrototype => Popup.Prototype<CraftItemsPopup>();
    private static SpellsLibraryPopup spellsLibraryPopupPrototype => Popup.Prototype<SpellsLibraryPopup>();
    private static Duels2Popup duelsPopupPrototype => Popup.Prototype<Duels2Popup>();
    private static OnlineArenaPopup arenaPopupPrototype => Popup.Prototype<OnlineArenaPopup>();
    private static OnlineHuntPopup huntPopupPrototype => Popup.Prototype<OnlineHuntPopup>();
    private static RaidbossBattleStartPopup raidbossBattleStartPopupPrototype => Popup.Prototype<RaidbossBattleStartPopup>();
    private static BossSelectionPopup bossSelectionPopupPrototype => Popup.Prototype<BossSelectionPopup>();
    private static ClansPopupClans clansPopupClansPrototype => Popup.Prototype<ClansPopupClans>();
    private static ClansPopupClan clansPopupClanPrototype => Popup.Prototype<ClansPopupClan>();
    private static ClansPopupChat clansPopupChatPrototype => Popup.Prototype<ClansPopupChat>();
    private static EventMainPopup eventMainPopupPrototype => Popup.Prototype<EventMainPopup>();
    private static BattlepassPopup battlepassPopupPrototype => Popup.Prototype<BattlepassPopup>();
    private static ReserveEmailPopup reservePopupPrototype => Popup.Prototype<ReserveEmailPopup>();

    private void ConfigureBuildings()
    {
        // Looks follow the level at the moment of this call; a level gained later changes them
        // only when this method runs again.
        ShowOpen(player.level >= MinLevelOfMagic, spellOpacity, spellsButton, spellStoneOpacity, spellsStoneButton);
        ShowOpen(player.level >= MinLevelOfMagic, tavernOpacity, tavernButton, tavernStoneOpacity, tavernStoneButton);
        ShowOpen(player.level >= MinLevelOfClans, clansOpacity, clansButton, clansStoneOpacity, clansStoneButton);
        ShowOpen(player.level >= MinLevelOfClans, tasksOpacity, tasksButton, tasksStoneOpacity, tasksStoneButton);
        // These buildings have no locked look, so their plates tell.
        marketPlate.isClosed = player.level < MinLevelOfMarket;
        forgePlate.isClosed = player.level < MinLevelOfForge;
        duelsPlate.isClosed = player.level < MinLevelOfDuels;
        // Despite their names, armyButton is the market and heroButton the forge, as
        // AddOpenBuildings assigns them.
        ExplainClosed(armyButton, MinLevelOfMarket, "Market", "CityScreen.UnitRefill");
        ExplainClosed(heroButton, MinLevelOfForge, "Forge", "CityScreen.CraftOpen");
        ExplainClosed(tavernStoneButton, MinLevelOfMagic, "Tavern", "CityScreen.HeroTavern");
        ExplainClosed(spellsStoneButton, MinLevelOfMagic, "Library", "CityScreen.SpellSchool");
        ExplainClosed(duelsButton, MinLevelOfDuels, "Arena", "CityScreen.Duels");
        ExplainClosed(clansStoneButton, MinLevelOfClans, "Clans", "CityScreen.ThroughAdventure");
        ExplainClosed(tasksStoneButton, MinLevelOfClans, "Fair", "CityScreen.ThroughAdventure");
        ExplainClosed(stoneDuelsButton, MinLevelOfDuels, "StoneDuels", "CityScreen.Duels");
        ExplainClosed(stoneArenaButton, MinLevelOfArena, "StoneArena", "Duels2Popup.ArenaWillOpens");
        // The hunt's limit comes from cache.vars instead of a constant. Its value is taken when
        // this line runs.
        ExplainClosed(stoneHuntButton, cache.vars.huntMinLevel, "StoneHunt", "Duels2Popup.HuntWillOpens");
        ExplainClosed(stoneCoopButton, MinLevelOfCoop, "StoneCoop", "OnlineArenaPopup.HuntMode");
    }

    /// <summary>Tells in a tooltip what a click on a closed building would tell.</summary>
    private void ExplainClosed(QvButtonBase building, int minLevel, string name, string key)
    {
        // The level is compared once, here, while the text is built when the hint is requested. At
        // level 4 the market (3) gets no such hint, but the tavern (5) does.
        if (player.level < minLevel)
            hints.Explain(building, () => new Hint(Name(name), Localization.GetMessageFormat(key, minLevel)));
    }

    /// <summary>
    /// Keeps one invariant: of the open building and its stone twin, exactly one is visible and
    /// enabled. Opacity and IsEnabled are switched together so that the hidden twin isn't left
    /// enabled.
    /// </summary>
    private static void ShowOpen(
        bool isOpen, QvOpacityController node, QvButtonBase button, QvOpacityController stoneNode, QvButtonBase stoneButton)
    {
        Show(node, isOpen);
        Show(stoneNode, !isOpen);
        button.IsEnabled = isOpen;
        stoneButton.IsEnabled = !isOpen;
    }

    private void WireBuildings()
    {
        Wire(adventuresButton, GoAdventuring);
        // The limit is fixed at wiring, but FromLevel reads the player's level on each tap, so a
        // level gained meanwhile counts.
        Wire(armyButton, FromLevel(MinLevelOfMarket, "CityScreen.UnitRefill", () => Popup.Spawn(shopPopupPrototype)));
        Wire(heroButton, FromLevel(MinLevelOfForge, "CityScreen.CraftOpen", () => Popup.Spawn(craftItemsPopupPrototype)));
        Wire(tavernButton, FromLevel(MinLevelOfMagic, "CityScreen.HeroTavern", () => Popup.Spawn(tavernPopupPrototype)));
        Wire(spellsButton, FromLevel(MinLevelOfMagic, "CityScreen.SpellSchool", () => Popup.Spawn(spellsLibraryPopupPrototype)));
        Wire(duelsButton, FromLevel(MinLevelOfDuels, "CityScreen.Duels", OpenDuels));
        Wire(clansButton, OpenClans);
        Wire(tasksButton, OpenEvent);
        // _battlepassEnd is a point in time, so the remainder is computed at the tap: an end at
        // 5000 and a clock at 4400 give 600 seconds.
        Wire(battlepassButton, () => Popup.Spawn(battlepassPopupPrototype).secondsLeft = (float)(_battlepassEnd - Time.real));
        // These handlers need no level check, because ShowOpen enables the stone twins only below
        // the limit.
        WireLocked(MinLevelOfMagic, spellsStoneButton, tavernStoneButton);
        WireLocked(MinLevelOfClans, clansStoneButton, tasksStoneButton);
        // Bypasses Wire, so the question also comes while the game saves or controls are locked;
        // AskToLeave itself gives way to a delayed tap.
        fakeButton.Tap = _ => AskToLeave();
    }

    private void WireLocked(int minLevel, params QvButtonBase[] buildings)
    {
        foreach (var building in buildings)
            Wire(building, () => AlertPopup.Create(Localization.GetMessageFormat("CityScreen.ThroughAdventure", minLevel)));
    }

    private void WireStones()
    {
        // Leads straight to the duels popup, whereas the arena building first looks for waiting
        // chests in OpenDuels.
        Wire(stoneDuelsButton, FromLevel(MinLevelOfDuels, "CityScreen.Duels", () => Popup.Spawn(duelsPopupPrototype)));
        Wire(stoneArenaButton, FromLevel(MinLevelOfArena, "Duels2Popup.ArenaWillOpens", OpenArena));
        Wire(stoneHuntButton, FromLevel(cache.vars.huntMinLevel, "Duels2Popup.HuntWillOpens", OpenHunt));
        // Has no FromLevel around it because OpenCoop checks the level itself.
        Wire(stoneCoopButton, OpenCoop);
    }

    /// <summary>
    /// Assigns Tap, so wiring a button again replaces its handler. Saving is tested before the
    /// lock: a tap during a save is delayed even if controls are locked, while a tap under the lock
    /// alone is dropped.
    /// </summary>
    private void Wire(QvButtonBase button, Action open) => button.Tap = _ =>
    {
        if (isSaving)
            DelayTap(open);
        else if (!controlsLocked)
            open();
    };

    /// <param name="key">Localization key of the alert below that level.</param>
    private static Action FromLevel(int minLevel, string key, Action open) => () =>
    {
        if (player.level >= minLevel)
            open();
        else
            AlertPopup.Create(Localization.GetMessageFormat(key, minLevel));
    };

    /// <summary>Opens the map. An empty squad leads to the squad editor, which beginners don't have yet.</summary>
    private static void GoAdventuring()
    {
        if (player.GetPickedUnitCount() > 0)
            Loader.LoadLevel("adventure");
        else if (player.level >= MinLevelOfMarket)
            AlertPopup.Create(Localization.GetMessage("CityScreen.FormSquadBefore")).onClose = _ => Popup.Spawn(armyScreenPrototype);
    }

    private void OpenDuels()
    {
        // The order sets the priority: an arena chest wins over a hunt chest, and the plain duels
        // popup comes last. The flags are cleared by the consume handlers of the indicators.
        if (_arenaChestAvailable)
            Popup.Spawn(arenaPopupPrototype);
        else if (_huntChestAvailable)
            OpenHunt();
        else
            Popup.Spawn(duelsPopupPrototype);
    }

    private static void OpenArena()
    {
        if (player.arenaAvailable)
            Popup.Spawn(arenaPopupPrototype);
        else
            AlertPopup.Create(Localization.GetMessage("CityScreen.ArenaUnavailable"));
    }

    /// <summary>
    /// The diamond goes out when the popup reports that it has loaded, not on the tap itself.
    /// </summary>
    private void OpenHunt() => Popup.Spawn(huntPopupPrototype).onLoaded = () => stoneHuntDiamond.opacity = 0;

    private void OpenCoop()
    {
        // The order matters: the role is read only for a player with a clan, and the boss popups
        // are reached only with a config that isn't null.
        if (player.level < MinLevelOfCoop)
            AlertPopup.Create(Localization.GetMessageFormat("OnlineArenaPopup.HuntMode", MinLevelOfCoop));
        else if (cache.clans.id == 0)
            PromptPopup.Create(Localization.GetMessage("CityScreen.ClanBattle"), 1, 1).onResult = answer =>
            {
                if (answer.result == PromptPopupResult.Yes)
                    Popup.Spawn(clansPopupClansPrototype);
            };
        else if (cache.clans.role == ClanRole.Candidate)
            AlertPopup.Create(Localization.GetMessage("CityScreen.ClanBattleCandidate"));
        else if (_bossConfig is null)
            StartCoroutine(AskForBosses());
        else if (_canStartRaidbossBattle)
            Popup.Spawn(bossSelectionPopupPrototype).Refresh(_bossConfig);
        else
            OpenRaidbossBattle(_bossConfig);
    }

    /// <summary>Who joined a clan since the city was entered doesn't know its bosses yet.</summary>
    private IEnumerator AskForBosses()
    {
        yield return Send(Remote.GetRaidbossStatus(), ReadRaidboss);
        // The player may have moved on while the request ran; then nothing opens.
        if (!isIdleEffective)
            yield break;
        // Calling OpenCoop with the config still null would start this coroutine again, and so on
        // without end. With a config, OpenCoop repeats its other checks on the current state.
        if (_bossConfig is null)
            AlertPopup.Create(Localization.GetMessage("RaidbossBattleStartPopup.CantStartBattle"));
        else
            OpenCoop();
    }

    private static void OpenRaidbossBattle(JObject bossConfig)
    {
        var popup = Popup.Spawn(raidbossBattleStartPopupPrototype);
        popup.isRaidbossBattle = true;
        popup.selectionConfig = bossConfig;
    }

    private static void OpenClans()
    {
        // A member whose clan chest is still uncollected lands on the clan popup, and so does a
        // candidate; a member who has collected it goes to the chat.
        if (cache.clans.id == 0)
            Popup.Spawn(clansPopupClansPrototype);
        else if (cache.clans.role != ClanRole.Candidate && player.chestClan.isCollected)
            Popup.Spawn(clansPopupChatPrototype);
        else
            Popup.Spawn(clansPopupClanPrototype);
    }

    private static void OpenEvent()
    {
        // Needs no level check, as ShowOpen enables tasksButton only from level 7. The same flag
        // chooses the title on the plate.
        if (cache.eventMainAvailable)
            Popup.Spawn(eventMainPopupPrototype);
        else
            AlertPopup.Create(Localization.GetMessage("CityScreen.EventNote"));
    }
}
