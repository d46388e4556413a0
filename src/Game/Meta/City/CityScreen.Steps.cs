using System.Collections;

namespace Hexbanner;

// Guided steps: the city shows each building once, when the player's level has opened it. New levels are announced here too.
public sealed partial class CityScreen
{
    /// <summary>Player variable that the campaign sets at the end of its story.</summary>
    private const string EndStory = "endStory";

    /// <summary>Player variables that record the finished steps.</summary>
    public static readonly string[] stepFlags =
    [
        "tutorial3", "tutorial4", "tutorial5", "initializeTask", "tutorial6", "tutorial_academy", "tutorial_orcs", "tutorial_undead",
    ];

    /// <summary>What <see cref="WaitForLevelUp"/> has started, once at a time. The steps of the entry may run beside it.</summary>
    private Routine? _levelUpRoutine;

    private static JObject flags => player.variables;

    /// <summary>Announces new levels. Called by popups that give experience when they close.</summary>
    public void WaitForLevelUp()
    {
        if (_levelUpRoutine is null && LevelUpPopup.isDue)
            _levelUpRoutine = StartCoroutine(RunGuidedSteps());
    }

    /// <summary>Runs the guided steps and level-ups that are due, one after the other.</summary>
    private IEnumerator RunGuidedSteps()
    {
        // The coroutine's first step runs before _levelUpRoutine is assigned.
        yield return null;
        while (true)
        {
            yield return PopupBase.WaitUntilAllClosed();
            if (CheckTutorial() is { } step)
                yield return step;
            else if (LevelUpPopup.isDue)
                yield return AnnounceLevel();
            else
                break;
        }
        _levelUpRoutine = null;
    }

    private static IEnumerator AnnounceLevel()
    {
        if (cache.paymentTotal >= 1)
            yield return Utilities.WaitForPopup(CommonUI.current.MakeFeedbackPopup());
        yield return Utilities.WaitForPopup(CommonUI.current.MakeLevelUpPopup());
    }

    /// <summary>
    /// Returns the next guided step that is due, or null. Also null when the daily tasks have just begun: later steps wait for the next call.
    /// </summary>
    public static IEnumerator? CheckTutorial()
    {
        if (IsDue(MinLevelOfMarket, "tutorial3"))
            return ShowMarket("tutorial3");
        if (IsDue(MinLevelOfForge, "tutorial4"))
            return ShowForge("tutorial4");
        if (IsDue(MinLevelOfMagic, "tutorial5"))
            return ShowLibrary("tutorial5");
        if (IsDue(MinLevelOfClans, "initializeTask"))
        {
            SetFlag("initializeTask");
            player.tasks.InitializeTasks();
            return null;
        }
        foreach (var (faction, flag) in ((CreatureFaction, string)[])
            [(CreatureFaction.Rogues, "tutorial6"), (CreatureFaction.Academy, "tutorial_academy"),
             (CreatureFaction.Orcs, "tutorial_orcs"), (CreatureFaction.Undead, "tutorial_undead")])
            if (IsDue(Tables.GetFaction(faction).MinLevel, flag))
                return ShowHero(flag, Tables.GetFaction(faction));
        return flags.Bool(EndStory) ? RewardStory() : null;
    }

    private static bool IsDue(int minLevel, string flag) => player.level >= minLevel && !flags.Bool(flag);

    private static void SetFlag(string flag)
    {
        flags[flag] = true;
        player.Save(false);
    }

    private static IEnumerator ShowMarket(string flag)
    {
        SetFlag(flag);
        yield return ShowAlert(Popup.Spawn(shopPopupPrototype), "CityScreen.OpenChest");
    }

    private static IEnumerator ShowForge(string flag)
    {
        SetFlag(flag);
        var forge = Popup.Spawn(craftItemsPopupPrototype);
        forge.type = CraftingRecipeType.Weapon;
        yield return ShowAlert(forge, "CityScreen.EquipAllow");
    }

    private static IEnumerator ShowLibrary(string flag)
    {
        yield return ShowAlert(Popup.Spawn(spellsLibraryPopupPrototype), "CityScreen.BattleMagicAvailable");
        SetFlag(flag);
    }

    private static IEnumerator ShowAlert(Popup popup, string key)
    {
        while (popup != null && !popup.isAppeared)
            yield return null;
        if (popup != null)
            AlertPopup.Create(Localization.GetMessage(key));
    }

    private static IEnumerator? ShowHero(string flag, Tables.FactionInfo faction)
    {
        SetFlag(flag);
        if (player.GetFaction(faction.Id) is not { isBought: true }
            && Skin.Find(Skin.BattleKey, faction.Id + "Common")?.idleAnimation is { } idle)
        {
            var text = Localization.GetMessageFormat("CityScreen.NewHeroAvailable", faction.GetHeroName().ToLowerInvariant());
            if (PlayerFactionData.DescribeRecruits(faction.Id) is not "" and var recruits)
                text += " " + Localization.GetMessageFormat("CityScreen.NewHeroRecruits", recruits);
            RewardPopup.Create(text, new ClipAssetInfo(idle.name, idle, ClipLoopMode.Loop)).okButton.text = Localization.GetMessage("Common.Ok");
        }
        yield break;
    }
}
