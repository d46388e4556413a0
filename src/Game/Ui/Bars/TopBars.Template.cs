/*
 * Builds the object tree of the top bars and fills the public fields that the other part of the
 * class reads in WhenStarted and EachFrame. The template makes a root with three groups, the
 * balances in the middle, the experience and hero at the left and the settings and tasks at the
 * right, and registers tooltips for them with one shared ButtonHints. The example loads the same
 * tree by its template path, so both strings must stay equal.
 */
namespace Hexbanner;

public partial class TopBars
{
    [Template("Ui/TopBars")]
    private static TopBars Template()
    {
        var root = new GameObject("TopBars");
        var at = root.transform;
        root.AddComponent<QvOpacityController>();
        return root.AddComponent<TopBars>(it =>
        {
            var middle = Kit.Corner(at, "balances", 0, 346, QvAnchorHorizontal.None, QvAnchorVertical.Top);
            // While some balances are hidden, the row moves towards the settings, which must stay in front of it.
            middle.localPosition += new Vector3(0, 0, 0.1f);
            // Reaches from x = -290 to 390, which encloses the tap areas of both blessing icons
            // (-286 to 370). Whoever moves an icon outwards must widen it.
            AddTouchArea(middle, new Rect(-290, -26, 680, 60));
            var hints = ButtonHints.Add(at);
            AddBalances(it, middle, hints);
            var left = Kit.Corner(at, "experience", -384, 346, QvAnchorHorizontal.Left, QvAnchorVertical.Top);
            Kit.ExperienceBar(left, 0, 0, 170);
            AddTouchArea(left, new Rect(-118, -108, 232, 130));
            hints.Explain(Kit.TapArea(left, 0, 0, 220, 40), static () => PlayerXPBar.Explain());
            hints.Explain(AddHero(left), static () => Describe("Hero"));
            OfflineIndicator.Add(left, 48, -56);
            var right = Kit.Corner(at, "buttons", 468, 340, QvAnchorHorizontal.Right, QvAnchorVertical.Top);
            AddTouchArea(right, new Rect(-44, -116, 100, 160));
            it.settingsButton = Kit.RoundButton(right, "icon_settings", 0, 0, 60, "violet");
            hints.Explain(it.settingsButton, static () => Describe("Settings"));
            AddTasks(it, right);
            hints.Explain(it.taskButton, static () => Describe("Tasks"));
            // Comes last because the search only finds buttons that exist by now, and AddTasks
            // sets taskButton. Passing true includes inactive ones. A button listed twice does no
            // harm, as SetControlsEnabled just assigns a value.
            it.controlButtons = [it.settingsButton, it.taskButton, .. root.GetComponentsInChildren<QvSpriteButton>(true)];
        });
    }

    /// <summary>Content that scrolls below the bars is rendered by another camera, so it needs a separate touch area.</summary>
    private static void AddTouchArea(Transform corner, Rect area) =>
        corner.gameObject.AddComponent<TouchLayerArea>(it => (it.TouchArea, it.ReceiveCancel) = (area, false));

    /// <summary>The two bars that can be hidden are at the right, so that the others can move towards the centre.</summary>
    private static void AddBalances(TopBars it, Transform row, ButtonHints hints)
    {
        hints.Explain(Kit.GoldBar(row, -150, 0).button!, static () => Describe("Gold"));
        hints.Explain(Kit.DiamondsBar(row, 18, 0).button!, static () => Describe("Diamonds"));
        var (runes, rating) = (Kit.RunesBar(row, 150, 0), Kit.RatingBar(row, 266, 0));
        it.premiumLeft = Kit.Sprite(row, "blessing", -264, 0, size: 40);
        it.premiumRight = Kit.Sprite(row, "blessing", 348, 0, size: 40);
        hints.Explain(runes.button!, static () => Describe("Mana", Player.MinutesPerRune));
        hints.Explain(Kit.TapArea(rating.transform, 0, 0, 106, 44), static () => Describe("Rating"));
        runes.last = rating.last = it.premiumRight.transform;
        // ChangeBlessing only makes these icons transparent, so their tap areas remain without a
        // blessing. The function then returns null instead of a hint.
        foreach (var sun in new[] { it.premiumLeft, it.premiumRight })
            hints.Explain(Kit.TapArea(sun.transform, 0, 0, 44, 44), static () => Player.current.blessing is { hasBlessing: true } blessing
                ? Describe("Blessing", Utilities.MakeTime((long)blessing.time))
                : null);
    }

    /// <summary>
    /// The key "Gold" reads the title from "TopBars.Gold" and the text from "TopBars.GoldText", so
    /// a new key needs both messages. Callers wrap this in a function, so the messages are looked
    /// up when a hint is requested, not while the tree is built.
    /// </summary>
    private static Hint Describe(string key, params object[] values) => new(
        Localization.GetMessage("TopBars." + key), Localization.GetMessageFormat($"TopBars.{key}Text", values));

    private static QvButtonBase AddHero(Transform corner)
    {
        var hero = Kit.PictureButton(corner, "button_hero_Knights", -80, -68, 76, "Hero");
        hero.gameObject.AddComponent<HeroFactionSprite>(it => it.baseName = "button_hero_");
        hero.gameObject.AddComponent<HeroButton>();
        HeroCostume.Add(hero.transform, 76);
        return hero;
    }

    /// <summary>
    /// The three main icons share one place, and EachFrame leaves one of them opaque. All sprites
    /// are children of the button, so they vanish with it when WhenStarted deactivates it. The
    /// first picture of taskIcon is provisional: IsTasksCompleted plays the one for the reward.
    /// </summary>
    private static void AddTasks(TopBars it, Transform right)
    {
        it.taskButton = Kit.TapArea(right, 0, -76, 68, 68);
        var at = it.taskButton.transform;
        Kit.Sprite(at, "round_gold", 0, 0, size: 84);
        it.taskMainIcon = Kit.Sprite(at, "icon_tasks", 0, 0, size: 42);
        it.taskMainIconScroll = Kit.Sprite(at, "icon_tasks_done", 0, 0, size: 42);
        it.taskMainIcon2 = Kit.Sprite(at, "hourglass", 0, 0, size: 38);
        it.taskIcon = Kit.Sprite(at, "coin", 22, -20, size: 30);
        it.taskIndicator = Kit.Sprite(at, "alert", 22, 22, size: 34);
    }

    [Example("top-bars")]
    private static void Show()
    {
        ExampleGround.Show();
        var player = Player.current;
        // Must precede Instantiate, as the bars read the current player when they start. Level 24
        // is above LastLevelWithoutTasks, so the task button stays.
        SampleGame.Open(player, level: 24, gold: 128_450, diamonds: 1_240);
        SampleGame.Register(player, "Aldwin", 1860);
        player.newTaskAlert = true;
        Instantiate(Templates.Load<TopBars>("Ui/TopBars")!);
    }
}
