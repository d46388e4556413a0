using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Hexbanner;

// What happens from the moment in which the player comes home until the city is his to tap on.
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
        eventTitle.text = cache.eventMainAvailable ? Localization.GetMessage("Common.EventCaption0") : NoEvent;
        topBars = Instantiate(topBars, new Vector3(0, 0, BarsZ));
        yield return null;
        while (Utilities.areAssetsLoading)
            yield return null;
        PrepareSquads();
        if (ping.status == RemoteRequestStatus.OK)
            yield return AskServer();
        else
            LockStones();
        WireStones();
        Listen();
        overlay.Hide();
        // Not before: below the overlay he couldn't answer.
        if (player.isOnline && cache.deleteAccountTimer > 0)
            yield return AskToKeepAccount();
        yield return Introduce();
        yield return OfferOnce();
        Instantiate(Templates.Load<OfferBar>("Ui/OfferBar")!, transform).transform.localPosition += new Vector3(0, 0, BarsZ);
        WirePeople();
        ReportDeserters();
        WireBuildings();
        player.CheckParcels(openingCity: true);
        CongratulateAtMaxLevel();
        player.Save(false);
    }

    /// <summary>The squad editor is opened the most, and must be there at once: what it needs is read behind the overlay.</summary>
    private static void PrepareSquads()
    {
        QvSpriteBundle.Load("Hero")!.Preload();
        CompileAhead(typeof(ArmySelectPopup), typeof(ArmySelectUnit), typeof(ArmySelectFactionTab), typeof(ArmySelectFactionUnit));
        _ = armyScreenPrototype;
        SkinMetadata.EnsurePalette();
    }

    /// <summary>Methods are compiled when they are first called, unless another core has done it before.</summary>
    private static void CompileAhead(params Type[] types) => System.Threading.Tasks.Task.Run(() =>
    {
        const BindingFlags All = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static
            | BindingFlags.Public | BindingFlags.NonPublic;
        foreach (var type in types.Concat(types.SelectMany(type => type.GetNestedTypes(All))))
            foreach (var method in type.GetMethods(All))
                if (!method.ContainsGenericParameters && !method.IsAbstract)
                    RuntimeHelpers.PrepareMethod(method.MethodHandle);
    });

    /// <summary>What comes at most once in a while: the reward of a season, and the offer to keep the account safe.</summary>
    private static IEnumerator OfferOnce()
    {
        if (cache.seasonInit && player.level >= MinLevelOfSeasons && cache.vars.currentSeason != player.seasonId)
            yield return Utilities.WaitForPopup(CommonUI.current.MakePvpSeasonRewardPopup());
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
        AlertPopup.Create(Localization.GetMessage("CityScreen.OneLeaveUs"));
        player.leftArmy = false;
    }

    private static void CongratulateAtMaxLevel()
    {
        var maxLevel = player.GetMaxLevel();
        if (player.level != maxLevel || player.reachedMaxLevel == maxLevel)
            return;
        player.reachedMaxLevel = player.level;
        AlertPopup.Create(Localization.GetMessage("CityScreen.MaxLevelReached"));
    }
}
