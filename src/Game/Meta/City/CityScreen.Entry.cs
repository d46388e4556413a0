using System.Collections;

namespace Hexbanner;

// The entry routine: what happens from loading the scene until the player can use the buildings.
public sealed partial class CityScreen
{
    private const int MinLevelOfSeasons = 6;
    private const int MinLevelOfReserveEmail = 11;

    private static PlayerCache cache => player.cache;

    protected override void WhenStarted()
    {
        base.WhenStarted();
        StartCoroutine(Enter());
    }

    private IEnumerator Enter()
    {
        var ping = Remote.Ping();
        yield return ping;
        QvSoundManager.current.PlayMusic(Tables.CityMusic[GlobalRandom.Range(0, Tables.CityMusic.Length)], true);
        ConfigureBuildings();
        var overlay = Loader.FinishLoading();
        if (!player.isLoaded)
            yield return null;
        ShowEventTitle();
        topBars = Instantiate(topBars, new Vector3(0, 0, BarsZ));
        yield return null;
        while (Utilities.areAssetsLoading)
            yield return null;
        PreloadSquadEditor();
        if (ping.status == RemoteRequestStatus.OK)
            yield return RequestStatus();
        else
            LockStones();
        StartCoroutine(ReopenStones());
        WireStones();
        Listen();
        overlay.Hide();
        StartCoroutine(PreloadBuildings());
        // Only now, because the overlay would cover the question.
        if (player.isOnline && cache.deleteAccountTimer > 0)
            yield return AskToKeepAccount();
        if (WorldMap.TakeLeftBattle())
            yield return Utilities.WaitForPopup(AlertPopup.CreateUntilRead(Localization.GetMessage("CityScreen.LeftBattle")));
        // While the server doesn't answer, the buildings would have to wait for the timeout.
        if (ping.status == RemoteRequestStatus.OK)
            yield return DuelBattleScript.ReportLeftDuel();
        yield return RunGuidedSteps();
        yield return OpenOccasionalPopups();
        Instantiate(Templates.Load<OfferBar>("Ui/OfferBar")!, transform).transform.localPosition += new Vector3(0, 0, BarsZ);
        WirePeople();
        ReportDeserters();
        WireBuildings();
        player.CheckParcels(openingCity: true);
        CongratulateAtMaxLevel();
        player.Save(false);
    }

    /// <summary>Loads the squad editor's resources behind the overlay, so that the editor opens without a delay.</summary>
    private static void PreloadSquadEditor()
    {
        QvSpriteBundle.Load("Hero")!.Preload();
        MethodCompiler.Compile(typeof(ArmySelectPopup), typeof(ArmySelectUnit), typeof(ArmySelectFactionTab), typeof(ArmySelectFactionUnit));
        _ = armyScreenPrototype;
        SkinMetadata.EnsurePalette();
    }

    /// <summary>
    /// Compiles all popups, and creates the templates of the buildings' popups one by one, so that the first click on a building
    /// opens it at once.
    /// </summary>
    private static IEnumerator PreloadBuildings()
    {
        MethodCompiler.Compile(typeof(Popup));
        Func<Popup>[] templates =
        [
            () => shopPopupPrototype, () => craftItemsPopupPrototype, () => tavernPopupPrototype, () => spellsLibraryPopupPrototype,
            () => duelsPopupPrototype, () => clansPopupClansPrototype, () => clansPopupClanPrototype, () => clansPopupChatPrototype,
            () => arenaPopupPrototype, () => huntPopupPrototype, () => bossSelectionPopupPrototype, () => eventMainPopupPrototype,
            () => battlepassPopupPrototype,
        ];
        foreach (var load in templates)
        {
            yield return null;
            load();
        }
    }

    /// <summary>Opens the reward of a PvP season and the offer to register a reserve e-mail, if they are due.</summary>
    private static IEnumerator OpenOccasionalPopups()
    {
        if (cache.seasonInit && player.level >= MinLevelOfSeasons && cache.vars.currentSeason != player.seasonId)
            yield return Utilities.WaitForPopup(CommonUI.current.MakePvpSeasonRewardPopup());
        // The chest of the season's reward may still be open.
        yield return PopupBase.WaitUntilAllClosed();
        if (IsReserveEmailDue())
            yield return Utilities.WaitForPopup(Popup.Spawn(reservePopupPrototype));
    }

    private static bool IsReserveEmailDue() =>
        player.level >= MinLevelOfReserveEmail && !cache.vars.disableForceReserve && !cache.hasReserveEmail
        && GameConfig.reserveEmailSocial?.Contains(cache.registerType) == true
        && (GameConfig.reserveEmailLocale is not { Count: > 0 } languages || languages.Contains(Localization.GetSystemLanguageCode()))
        && GameConfig.reservePlatform?.Contains((int)PlatformUtilities.GetPlatform()) == true
        && player.reserveEmailTimer <= 0 && player.totalReserveShow < GameConfig.reserveEmailNewRequestNum;

    private static void ReportDeserters()
    {
        if (!player.leftArmy || PopupBase.popupsCount > 0)
            return;
        AlertPopup.CreateUntilRead(Localization.GetMessage("CityScreen.OneLeaveUs"));
        player.leftArmy = false;
    }

    private static void CongratulateAtMaxLevel()
    {
        var maxLevel = player.GetMaxLevel();
        if (player.level != maxLevel || player.reachedMaxLevel == maxLevel)
            return;
        player.reachedMaxLevel = player.level;
        AlertPopup.CreateUntilRead(Localization.GetMessage("CityScreen.MaxLevelReached"));
    }
}
