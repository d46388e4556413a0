/*
 * Shows three raid bosses with their rewards and leads from the chosen one to the search for an
 * ally. The template builds the cards, and Refresh then fills them from the server's settings, so
 * a caller must call it after spawning the popup. A tap opens the raid's start popup, whose
 * onStart callback creates the matching popup.
 */
namespace Hexbanner;

/// <summary>Lets the player choose the difficulty of a raid to which he invites his clan.</summary>
public sealed class BossSelectionPopup : Popup
{
    /// <summary>
    /// Used when the server's settings for a difficulty contain no "hostMinLevel".
    /// </summary>
    private const int EASY_MIN_LEVEL = 5, MID_MIN_LEVEL = 25, HARD_MIN_LEVEL = 35;
    /// <summary>
    /// Used when "goldFactor" is missing. A factor of 1.5 is shown as 150 percent.
    /// </summary>
    private const float EASY_MIN_GOLD_FACTOR = 1.5f, MID_MIN_GOLD_FACTOR = 2, HARD_MIN_GOLD_FACTOR = 2.5f;

    /// <summary>The server adds ten for each win in a row.</summary>
    private const int StreakPerWin = 10;

    private static readonly Color grey = Color.Hex("#A6A0B8");

    public QvSpriteButton exitButton;
    public QvButtonBase easyButton, midButton, hardButton;
    public QvTextMesh easyTitle, midTitle, hardTitle;
    public QvTextMesh easyBonus, midBonus, hardBonus;
    public QvTextMesh bossWinStreak;

    /// <summary>Passed on to the start popup of the raid.</summary>
    public Action? OnComplete;

    [Template("Popups/BossSelectionPopup")]
    private static BossSelectionPopup Template() => Kit.Popup<BossSelectionPopup>((it, at) =>
    {
        var window = Kit.Window(at, "BossSelectionPopup.Title", WindowStyle.Night, width: 960);
        it.exitButton = window.close;
        var bosses = Kit.Row(window.content, gap: 18);
        (it.easyTitle, it.easyBonus, it.easyButton) = AddCard(bosses, "Easy", "steppe", "Ogre");
        (it.midTitle, it.midBonus, it.midButton) = AddCard(bosses, "Mid", "ruins", "Cyclops");
        (it.hardTitle, it.hardBonus, it.hardButton) = AddCard(bosses, "Hard", "lava", "DragonBlack");
        // Stays empty until Fill writes the text about the surprise and the streak.
        it.bossWinStreak = Kit.Text(window.content, "", TextLook.Night, 23, wrapWidth: 800);
    });

    /// <summary>
    /// Builds a card and returns the parts that change later. The bonus starts empty because its
    /// text depends on the settings and the player's level.
    /// </summary>
    private static (QvTextMesh Title, QvTextMesh Bonus, QvButtonBase Button) AddCard(
        Transform row, string difficulty, string backdrop, string boss)
    {
        const float Width = 284;
        var card = Kit.Column(row, gap: 10);
        var view = Kit.Landscape(card, Width, 236);
        // The callback hands over the names that BossView reads in WhenStarted.
        view.gameObject.AddComponent<BossView>(it => (it.backdrop, it.boss) = (backdrop, boss));
        var title = Kit.Text(card, "ClansPopupChatMessageRaidboss." + difficulty, TextLook.NightTitle, 28);
        var bonus = Kit.Text(card, "", TextLook.Night, 23);
        var button = Kit.Button(card, "BossSelectionPopup.Choose", ButtonLook.Go);
        button.smallestWidth = Width;
        return (title, bonus, button);
    }

    [Example("raid-bosses")]
    private static void Show() => Show(level: 40, streak: 30);

    /// <summary>Two of the bosses are for heroes of higher levels.</summary>
    [Example("raid-bosses-new")]
    private static void ShowNew() => Show(level: 9, streak: 0);

    /// <summary>
    /// The level must be set before Refresh, which compares it with the minimums. With the sample
    /// settings, level 9 opens only the easy boss (7) and leaves the others (25 and 35) locked,
    /// while level 40 opens all three.
    /// </summary>
    private static void Show(int level, int streak)
    {
        ClanSamples.Begin(ClanRole.Member, ClanPermissions.Gameplay);
        Player.current.level = level;
        Spawn(Prototype<BossSelectionPopup>()).Refresh(RaidSamples.MakeConfig(streak));
    }

    protected override void OnConfigure()
    {
        exitButton.Tap = CloseHandler;
        easyButton.Tap = _ => SpawnBattlePopup(BossComplexity.Easy);
        midButton.Tap = _ => SpawnBattlePopup(BossComplexity.Mid);
        hardButton.Tap = _ => SpawnBattlePopup(BossComplexity.Hard);
    }

    /// <param name="config">The server's "bossSelectionConfig".</param>
    public void Refresh(JObject config)
    {
        // Errors that WarnIfUnreadable accepts are reported under the name of the settings; others
        // pass on to the caller. Cards handled before the error keep their new state.
        try
        {
            Fill(config);
        }
        catch (Exception error) when (RemoteError.WarnIfUnreadable(error))
        {
            ReportError("bossSelectionConfig");
        }
    }

    private void Fill(JObject config)
    {
        // Integer division turns the server's number into wins: 30 gives 3, while 0 to 9 give 0
        // and leave out the second line.
        var wins = config.Int("bossWinStreak") / StreakPerWin;
        bossWinStreak.text = Localization.GetMessage("BossSelectionPopup.Surprise")
            + (wins > 0 ? "\n" + Localization.GetMessageFormat("BossSelectionPopup.Rage", wins) : "");
        ResolveComplexity(easyButton, easyTitle, easyBonus, config.Object("easy"), EASY_MIN_LEVEL, EASY_MIN_GOLD_FACTOR);
        ResolveComplexity(midButton, midTitle, midBonus, config.Object("mid"), MID_MIN_LEVEL, MID_MIN_GOLD_FACTOR);
        ResolveComplexity(hardButton, hardTitle, hardBonus, config.Object("hard"), HARD_MIN_LEVEL, HARD_MIN_GOLD_FACTOR);
    }

    /// <summary>
    /// Handles three cases. Without settings the card is disabled but still shows the default
    /// percentage; below the minimum level it is disabled and shows the level needed; otherwise it
    /// stays enabled and shows the gold percentage.
    /// </summary>
    private static void ResolveComplexity(
        QvButtonBase button, QvTextMesh title, QvTextMesh bonus, JObject? config, int minLevel, float minGoldFactor)
    {
        var level = config.Int("hostMinLevel", minLevel);
        // A missing config is kept apart from a level that is too low, so that such a card doesn't
        // ask for a level.
        var isTooHard = config is not null && Player.current.level < level;
        if (config is null || isTooHard)
        {
            button.IsEnabled = false;
            title.color = grey;
            bonus.color = grey;
        }
        // The hint explains the pay, so it is added only where the bonus text shows a percentage
        // and not a level.
        if (!isTooHard)
            Kit.HintArea(bonus.transform, 0, 0, 200, 36).Explain(() => BattleStartPopup.ExplainPay());
        // Rounding comes before the cast, which would otherwise cut a product just below a whole
        // number down by one.
        bonus.text = isTooHard
            ? Localization.GetMessageFormat("BossSelectionPopup.LvlFrom", level)
            : Localization.GetMessageFormat(
                "ChallengeHeroBattleStartPopup.GoldPercent", (int)MathF.Round(config.Float("goldFactor", minGoldFactor) * 100));
    }

    private void SpawnBattlePopup(BossComplexity complexity)
    {
        Player.current.isWeakArmy = false;
        var popup = Spawn(Prototype<RaidbossBattleStartPopup>());
        popup.complexity = complexity;
        popup.OnComplete = OnComplete;
        popup.isRaidbossBattle = true;
        // Runs when the start popup calls it, so popup.army is read at that moment and not when
        // the popup opens. The host flag set here is cleared again when the matching popup is
        // destroyed.
        popup.onStart = () =>
        {
            Player.current.isRaidbossHost = true;
            PveMatchingPopup.CreatePve(new DuelsMatching(0, popup.army, complexity));
        };
    }
}

/// <summary>Shows a boss in front of its backdrop.</summary>
internal sealed class BossView : Component
{
    /// <summary>
    /// Set by AddCard. The boss must be a known creature, since WhenStarted uses the result of the
    /// lookup without a check.
    /// </summary>
    public string backdrop = "", boss = "";

    protected override void WhenStarted()
    {
        // Needs a Landscape on the same object, which AddCard ensures by adding this component to
        // the view.
        GetComponent<Landscape>()!.Show(backdrop);
        var figure = Kit.Figure(transform, 150, widest: 250).At(0, -100);
        figure.Show(CreatureMetadata.Find(boss)!);
        figure.LookLeft();
    }
}
