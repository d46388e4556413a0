/*
 * Builds the arena and hunt popups and their examples. Each template calls AddContest for the
 * window, stage card, help button and squad page, then AddRules for the text lines, and adds its
 * own parts and start button. Both calls are needed, since ContestPopup.OnConfigure uses what they
 * assign. The examples set up a sample player, spawn the popup and give it a made-up server reply,
 * with numbers chosen to bring up one state each.
 */
namespace Hexbanner;

public abstract partial class ContestPopup
{
    /// <summary>
    /// Two cards and the gap between them are together as wide as the squad page.
    /// </summary>
    private const float Gap = 14, CardWidth = (SquadPage.Width - Gap) / 2, CardHeight = 180;

    /// <summary>Adds the parts that the popups of arena and hunt share.</summary>
    /// <returns>The card with the rules.</returns>
    protected static (WindowFrame window, Transform card) AddContest(
        ContestPopup it, Transform at, PvpMode mode, string titleKey)
    {
        var (window, column) = PvpModeTabs.AddWindow(at, titleKey, mode);
        it.closeButton = window.close;
        var cards = Kit.Row(column, Gap);
        it.stage = ContestStage.Add(cards, CardWidth, CardHeight, mode == PvpMode.Hunt ? "Countdown.Hunt" : "Countdown.Arena");
        // This second card gets its background and help button here; the caller fills the rest,
        // because arena and hunt lay it out differently.
        var card = Kit.Cell(cards, CardWidth, CardHeight);
        Kit.Sheet(card, 0, 0, CardWidth, CardHeight);
        // Positions count from the card's middle. Half the card less half of the button's 56 puts
        // the button right into a corner.
        it.helpButton = Kit.PictureButton(card, "button_hint", CardWidth / 2 - 28, CardHeight / 2 - 28, 56);
        it.squad = SquadPage.Add(window.content);
        return (window, card);
    }

    protected static void AddRules(ContestPopup it, Transform lines, float width)
    {
        // One line for each rule.
        it.rules = Kit.Text(lines, "", TextLook.PaperTitle, 23);
        FitText.Add(it.rules, width);
        it.verdict = Kit.Text(lines, "", TextLook.PaperBold, 20, width);
        it.gains = Kit.Text(lines, "", TextLook.Paper, 19, width);
    }
}

public sealed partial class OnlineArenaPopup
{
    [Template("Popups/OnlineArenaPopup")]
    private static OnlineArenaPopup Template() => Kit.Popup<OnlineArenaPopup>((it, at) =>
    {
        var (window, card) = AddContest(it, at, PvpMode.Arena, "OnlineArenaPopup.Title");
        AddRules(it, Kit.Column(card, gap: 5).At(-22, 0), 390);
        it.startButton = DuelButton.Add(window.actions, "OnlineArenaPopup.ToArena");
    });

    /// <summary>
    /// One chest is taken, and the second needs 100 prestige, so 45 shows the progress bar.
    /// </summary>
    [Example("arena")]
    private static void Show() => Open(prestige: 45, collected: 1, "faction", "knights", 3);

    /// <summary>A chest can be taken, and the squad breaks the rules.</summary>
    [Example("arena-chest")]
    private static void ShowChest() => Open(prestige: 310, collected: 3, "faction", "undead", 3, MakeRule("profession", "defender", 2));

    /// <summary>
    /// With 5 collected out of 5 stages no chest is left, and ShowStage takes its "complete" branch
    /// whatever the prestige is.
    /// </summary>
    [Example("arena-complete")]
    private static void ShowComplete()
    {
        Open(prestige: 415, collected: 5, "profession", "warrior", 1);
        player.chestDuels.ConsumeDuel(null);
    }

    /// <summary>
    /// The kind is both the outer key and the inner one: {"faction": {"faction": "knights",
    /// "count": 3}}.
    /// </summary>
    private static JObject MakeRule(string kind, string name, int count) =>
        new() { [kind] = new JObject { [kind] = name, ["count"] = count } };

    /// <summary>
    /// The rule from kind, name and count comes first in every stage, then the one for two female
    /// creatures, then those in more.
    /// </summary>
    private static void Open(int prestige, int collected, string kind, string name, int count, params JObject[] more)
    {
        ExampleGround.Show();
        SampleGame.Open(player);
        // Must equal the "Id" in the reply below. Otherwise Enter takes it for a new arena and
        // sets chestToCollect back to 0, and the example loses its state.
        player.onlineArenaId = 1;
        player.chestToCollect = collected;
        var rule = MakeRule(kind, name, count);
        var other = MakeRule("gender", "female", 2);
        string[] chests = ["Tiny", "Small", "Average", "Large", "Huge"];
        // The values in "extra" are strings because ReadNumber parses them from text. "ActiveTo"
        // lies 31 hours after "utc", so Read accepts the arena as still running.
        SampleReplies.Give(Spawn(Prototype<OnlineArenaPopup>()), "getOnlineArena", new JObject
        {
            ["data"] = new JObject
            {
                ["prestige"] = new JObject { ["initialFactor"] = 10, ["loweringFactor"] = 1, ["recoveringTime"] = 30 },
                ["stages"] = chests.Select((chest, i) => (JValue?)new JObject
                {
                    // Gives the names that ArenaChest.CountSlots knows, for 1 to 5 slots. The
                    // prestige needed for them is 30, 100, 190, 300 and 430, so the 310 of the
                    // chest example reaches the fourth.
                    ["reward"] = "chestArena" + chest,
                    ["neededPrestige"] = 30 + 60 * i + 10 * i * i,
                    ["rules"] = more.Prepend(other).Prepend(rule).Select(one => (JValue?)one).ToJArray(),
                }).ToJArray(),
            },
            ["extra"] = new JObject
            {
                ["Prestige"] = prestige.ToString(),
                ["Factor"] = "8",
                ["SecondsToFull"] = "3000",
                ["Id"] = "1",
                ["ActiveTo"] = Clock.utcNow.AddHours(31),
            },
            ["utc"] = Clock.utcNow,
        });
    }
}

public sealed partial class OnlineHuntPopup
{
    [Template("Popups/OnlineHuntPopup")]
    private static OnlineHuntPopup Template() => Kit.Popup<OnlineHuntPopup>((it, at) =>
    {
        var (window, card) = AddContest(it, at, PvpMode.Hunt, "OnlineHuntPopup.Title");
        it._iconFaction = Kit.Sprite(card, "button_hero", -150, 18, 102, "WorldMapUI-Knights");
        it.factionTimer = Kit.Countdown(Kit.Group(card, "faction timer", -150, -58), TextLook.Paper, 19, "Countdown.HuntFaction");
        var lines = Kit.Column(card, gap: 4).At(50, 0);
        AddRules(it, lines, 250);
        it._buttonChangeHero = Kit.Button(
            Kit.Cell(lines, 230, 50), Localization.GetMessage("OnlineHuntPopup.ChangeHero"), 0, 0, 230, 46, ButtonLook.Info);
        var attempts = Kit.Row(window.actions, gap: 8);
        it._textAttempts = Kit.Text(attempts, "", TextLook.PaperBold, 22);
        // The countdown has a row and a node of its own, so that it can be shown or hidden apart
        // from the number of attempts.
        var refill = Kit.Row(attempts);
        it.attemptTimerNode = Kit.Node(refill);
        it.attemptTimer = Kit.Countdown(refill, TextLook.PaperBold, 22);
        it.startButton = DuelButton.Add(window.actions, "OnlineHuntPopup.ToHunt");
    });

    /// <summary>
    /// Stage 2 needs 55 points in the sample reply, so 31 is not enough for its chest.
    /// </summary>
    [Example("hunt")]
    private static void Show() => Open(CreatureFaction.Knights, stage: 2, points: 31, attempts: 2);

    /// <summary>A chest can be taken, and the player has no attempts left.</summary>
    [Example("hunt-chest")]
    private static void ShowChest() => Open(CreatureFaction.Demons, stage: 5, points: 236, attempts: 0);

    /// <summary>
    /// Stage 6 is one past the reply's maxStage of 5.
    /// </summary>
    [Example("hunt-complete")]
    private static void ShowComplete() => Open(CreatureFaction.Knights, stage: 6, points: 340, attempts: 1);

    /// <summary>
    /// Stages other than 2 need 230 points, which the 236 of the chest example reaches. The chest
    /// number is capped at 5, so stage 6 still names an existing chest.
    /// </summary>
    private static void Open(CreatureFaction faction, int stage, int points, int attempts)
    {
        ExampleGround.Show();
        SampleGame.Open(player);
        SampleReplies.Give(Spawn(Prototype<OnlineHuntPopup>()), "getOnlineHunt", new JObject
        {
            ["data"] = new JObject
            {
                ["huntHeroTimer"] = 40000,
                ["huntAttemptTimer"] = 9000,
                ["huntTimer"] = 300000,
                ["eventId"] = 1,
                ["maxStage"] = 5,
                ["stagePoints"] = stage == 2 ? 55 : 230,
                ["currentStage"] = stage,
                ["currentPoints"] = points,
                ["currentAttempts"] = attempts,
                ["currentFaction"] = (int)faction,
                ["currentChest"] = Math.Min(stage, 5),
                ["chestSpecialChance"] = 4,
            },
        });
    }
}
