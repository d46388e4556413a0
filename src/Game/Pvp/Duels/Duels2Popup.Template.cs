/*
 * Builds the layout of the duels popup in code and fills the fields that its logic works with.
 * Template divides the window into three columns: the ladder, the hero, and the chest above the
 * attacks. The Add methods place their contents relative to the middle of their cell, which is why
 * they start from half its height, Top. The examples prepare a sample player and open the popup
 * with a ready status, so that no server is asked.
 */
namespace Hexbanner;

public sealed partial class Duels2Popup
{
    /// <summary>
    /// The right column has to add up to Height: 196 for the chest, a gap of 12, and 228 for the
    /// attacks.
    /// </summary>
    private const float Height = 436, ChestHeight = 196, SideWidth = 296, MiddleWidth = 300;

    [Template("Popups/Duels2Popup")]
    private static Duels2Popup Template() => Kit.Popup<Duels2Popup>((it, at) =>
    {
        var (window, column) = PvpModeTabs.AddWindow(at, "Duels2Popup.Title", PvpMode.Duels);
        it.closeButton = window.close;
        var parts = Kit.Row(column, gap: 14);
        it.AddLadder(Kit.Cell(parts, SideWidth, Height));
        it.AddHero(Kit.Cell(parts, MiddleWidth, Height));
        var right = Kit.Column(parts, gap: 12);
        it.AddChest(Kit.Cell(right, SideWidth, ChestHeight));
        // The 12 is the gap of the column; both must change together, here and in AddDefenses.
        it.AddDefenses(Kit.Cell(right, SideWidth, Height - ChestHeight - 12));
        it.pvpSettingsButton = Kit.Button(window.actions, "", ButtonLook.Info, "icon_settings");
        it.battleButton = DuelButton.Add(window.actions, "Duels2Popup.Fight");
    });

    private void AddLadder(Transform at)
    {
        const float Top = Height / 2;
        Kit.Sheet(at, 0, 0, SideWidth, Height);
        leagueArea = Kit.HintArea(at, 0, 0, SideWidth, Height);
        leagueIcon = Kit.Sprite(at, "league_1", 0, Top - 56, 92);
        leagueLabel = Kit.Label(at, "", 0, Top - 118, TextLook.PaperTitle, 24);
        FitText.Add(leagueLabel, SideWidth - 24);
        // Names start 16 from the left edge, at −132, and ratings end 16 from the right one, at
        // 132. Both labels need the same height and text size, or their rows drift apart.
        ladderLabel = Kit.Label(at, "", 16 - SideWidth / 2, Top - 142, TextLook.Paper, 21, TextAnchor.UpperLeft);
        numLabel = Kit.Label(at, "", SideWidth / 2 - 16, Top - 142, TextLook.PaperBold, 21, TextAnchor.UpperRight);
    }

    private void AddHero(Transform at)
    {
        ground = Kit.Landscape(at, MiddleWidth, Height);
        hero = Kit.Figure(at, height: 272, widest: MiddleWidth - 16).At(0, 54 - Height / 2);
        Kit.Stretched(at, "pill", 0, 32 - Height / 2, 190, 40);
        // The caption ends at 8 and the number starts at 18, so both can grow outwards without
        // meeting.
        Kit.Label(at, Localization.GetMessage("BattleEnd.Rating"), 8, 32 - Height / 2, TextLook.Button, 20, TextAnchor.MiddleRight);
        ratingArea = Kit.HintArea(at, 0, 32 - Height / 2, 190, 40);
        rankLabel = Kit.Label(at, "", 18, 32 - Height / 2, TextLook.Button, 24, TextAnchor.MiddleLeft);
    }

    private void AddChest(Transform at)
    {
        const float Top = ChestHeight / 2;
        Kit.Sheet(at, 0, 0, SideWidth, 2 * Top);
        chestArea = Kit.HintArea(at, 0, 0, SideWidth, 2 * Top);
        Kit.Sprite(at, "chest_res_huge", -88, Top - 56, 92);
        countGold = AddReward(at, "coin", Top - 36);
        countDiamonds = AddReward(at, "diamond", Top - 74);
        // The medals and the countdown share the space below the chest; RefreshChest makes one of
        // the two visible. The button belongs to neither group and stays in view, enabled or not.
        var medals = Kit.Group(at, "medals");
        chestMedals = Kit.Node(medals);
        chestMedalsTitle = Kit.Label(medals, "", -SideWidth / 2 + 16, Top - 116, TextLook.PaperBold, 20, TextAnchor.MiddleLeft);
        chestMedalsText = Kit.Progress(medals, "gold", 128).At(-SideWidth / 2 + 80, Top - 146);
        var waiting = Kit.Group(at, "waiting", -78, Top - 134);
        chestTimerNode = Kit.Node(waiting);
        chestTimer = Kit.Countdown(waiting, TextLook.PaperBold, 22);
        chestButton = Kit.Button(at, Localization.GetMessage("Duels2Popup.Open"), 70, Top - 136, 126, 56, ButtonLook.Go);
    }

    /// <summary>
    /// Returns just the label, as the icon stays the same while ShowLeague sets the amount.
    /// </summary>
    private static QvTextMesh AddReward(Transform at, string icon, float y)
    {
        Kit.Sprite(at, icon, 8, y, 32);
        return Kit.Label(at, "", 32, y, TextLook.PaperBold, 23, TextAnchor.MiddleLeft);
    }

    private void AddDefenses(Transform at)
    {
        // Half of the 228 that the cell is high, so 114.
        const float Top = (Height - ChestHeight - 12) / 2;
        Kit.Sheet(at, 0, 0, SideWidth, 2 * Top);
        Kit.Label(at, Localization.GetMessage("Duels2Popup.Defenses"), 0, Top - 20, TextLook.PaperBold, 20);
        defensesLabel = Kit.Label(at, "", 0, Top - 40, TextLook.Paper, 19, TextAnchor.UpperCenter);
        FitText.Add(defensesLabel, SideWidth - 28);
    }

    [Example("duels")]
    private static void Show() => Show(MakeStatus(5), chests: 1, medals: 7, blessed: false);

    /// <summary>A beginner without attacks on his army, during the cooldown.</summary>
    [Example("duels-first")]
    private static void ShowFirst()
    {
        Show(new JObject { ["showOnline"] = true, ["ladder"] = new JArray { MakeRow("", 0, 0) } }, chests: 0, medals: 0, blessed: false);
        // Has to follow Show, which reads the chest with an available duel and would undo the
        // cooldown.
        Player.current.chestDuels.ConsumeDuel(null);
    }

    /// <summary>
    /// Six attacks are one more than MaxDefenses, so the last is left out, and the blessing turns
    /// the diamonds into a single number.
    /// </summary>
    [Example("duels-chest")]
    private static void ShowFull() => Show(MakeStatus(6), chests: 2, medals: 10, blessed: true);

    /// <summary>
    /// The player's state must be complete before the popup is spawned, since OnConfigure reads the
    /// chest. It reads knownStatus too, so this relies on OnConfigure running after Spawn has
    /// returned.
    /// </summary>
    private static void Show(JObject status, int chests, int medals, bool blessed)
    {
        ExampleGround.Show();
        var player = Player.current;
        SampleGame.Open(player);
        // The rating of 430 lies between the two minimums, 400 and 700, so there is a league above
        // to show.
        player.cache.StatusFromJson((JObject)JValue.FromJson("""
            {"rating": 430, "vars": {"leagues": [{"Id": "Copper", "RatingMin": 400}, {"Id": "Bronze", "RatingMin": 700}]}}
            """)!, update: true);
        player.chestDuels.ReadJson(new() { ["count"] = chests, ["medals"] = medals, ["duelAvailable"] = true });
        if (blessed)
            player.blessing.AddTime(3600);
        Spawn(Prototype<Duels2Popup>()).knownStatus = status;
    }

    /// <summary>
    /// Ratings fall by 15 a row, from 470 to 395, so the last one lies below the 400 at which the
    /// lower sample league starts. Attacks 1 and 4 are won and carry −5, the others 5.
    /// </summary>
    private static JObject MakeStatus(int defenses) => new()
    {
        ["showOnline"] = true,
        ["ladder"] = new[] { "[AI] Corvin Pike", "[AI] Runa Holt", "[AI] Wystan Vale", "", "[AI] Zoltan Ash", "[AI] Odo Crow" }
            .Select((name, i) => (JValue?)MakeRow(name, 120 + i, 470 - 15 * i)).ToJArray(),
        ["defenses"] = Enumerable.Range(0, defenses).Select(i => (JValue?)new JObject
        {
            ["name"] = i % 2 == 0 ? "[AI] Tamsin Moor" : "[AI] Perrin Fox",
            ["win"] = i % 3 == 1,
            ["delta"] = i % 3 == 1 ? -5 : 5,
        }).ToJArray(),
    };

    /// <summary>
    /// The flag for the own row follows from the name, so callers don't pass it.
    /// </summary>
    private static JObject MakeRow(string name, int rank, int rating) =>
        new() { ["rank"] = rank, ["rating"] = rating, ["name"] = name, ["isSelf"] = name == "" };
}
