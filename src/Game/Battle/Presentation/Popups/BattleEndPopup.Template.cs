/*
 * Builds the two prototypes of the battle result window in code: one for ordinary battles, one for
 * duels. Both go through Fill, which creates the shared elements and calls the delegate it was
 * given to put a template's own row above the losses. The helpers store what they create in fields
 * of the popup, so that the rest of the class can fill and animate it. Much of it starts inactive
 * or with an opacity of 0 and stays unseen until other code turns it on.
 */
namespace Hexbanner;

public sealed partial class BattleEndPopup
{
    private const float Width = 960;
    /// <summary>
    /// 960 - 60 = 900. Positions in a cell of this width count from its centre, so x runs from -450
    /// to 450.
    /// </summary>
    private const float Inner = Width - 60;

    /// <summary>Below the centre of the screen, so that there is room for the hero above the window.</summary>
    private const float Middle = -78;

    /// <summary>
    /// Sets the width of a slot's frame and, with 12 added, the height of the line that holds the
    /// slots.
    /// </summary>
    private const float SlotSize = 84;

    /// <summary>Leaves room for the caption below.</summary>
    private const float RatingY = 11;

    /// <summary>
    /// Shared by the team fight points and the online points, which differ in their icons.
    /// </summary>
    private const string EventPoints = "BattleEnd.EventPoints";

    [Template("Prefabs/BattleEndPopup")]
    private static BattleEndPopup Template() => Kit.Popup<BattleEndPopup>((it, at) => Fill(it, at, content =>
    {
        // The whole line is hidden after battles without such points.
        var line = Kit.Cell(content, Inner, 56);
        (var points, it.teamFightPointsText) = AddPoints(line, -30, "xp", EventPoints);
        // AddPoints returns its row inactive. Here the whole line is switched instead, so the row
        // inside must be active or the line would appear empty.
        points.SetActive(true);
        // Here teamFight is the whole line. In a duel it is just the row of points, because the
        // rating and the medals share that line.
        it.teamFight = line.gameObject;
        line.gameObject.SetActive(false);
    }));

    [Template("Prefabs/BattleEndDuelPopup")]
    private static BattleEndPopup DuelTemplate() => Kit.Popup<BattleEndPopup>((it, at) =>
        Fill(it, at, content => AddDuel(it, Kit.Cell(content, Inner, 56))));

    /// <param name="addFirst">Adds the elements above the losses.</param>
    private static void Fill(BattleEndPopup it, Transform at, Action<Transform> addFirst)
    {
        // OnPreConfigure requests one of these two sounds, depending on the result of the battle.
        it.victorySound = "ui_victory";
        it.defeatSound = "ui_defeat";
        it.openSound = "";
        // Added before the window, so that the window covers the lower part of the figures.
        AddHeroes(it, at);
        // The title is provisional: OnConfigure replaces it with the text for victory or defeat.
        // Without a close button, the player leaves through okButton or waits until the popup
        // closes itself.
        var window = Kit.Window(at, "BattleEnd.Victory", WindowStyle.Paper, Width, titleSize: 42, hasClose: false).At(0, Middle);
        it.backgroundSprite = window.back;
        it.titleText = window.title;
        // The order of the calls from here on is the order from top to bottom: the template's own
        // row, losses, gains, note and level.
        addFirst(window.content);
        AddLosses(it, window.content);
        AddGains(it, Kit.Cell(window.content, Inner, 84));
        // OnConfigure writes the text and deactivates the element when there is nothing to say.
        it.defeatNote = Kit.Text(window.content, "", TextLook.Paper, 22, wrapWidth: Inner);
        AddLevel(it, Kit.Cell(window.content, Inner, 76));
        // Created after the button: an earlier tap area would receive its taps.
        it.globalTap = Kit.TapArea(at, 0, 0, 4000, 2000);
    }

    /// <summary>Behind the upper edge of the window.</summary>
    private static void AddHeroes(BattleEndPopup it, Transform at)
    {
        // Shared by the three figures, so that they stand at the same height.
        const float Ground = 112;
        it.celebration = Kit.Celebration(at, 1500).At(0, 210);
        // ShowCompanions pairs this array with the survivors from the strongest down, so the left
        // figure gets the strongest. With a single survivor the right figure is not filled.
        it.companions = [Kit.Figure(at, 138, widest: 190).At(-205, Ground), Kit.Figure(at, 138, widest: 190).At(205, Ground)];
        // The right companion is turned towards the hero in the middle.
        it.companions[1].LookLeft();
        it.hero = Kit.Figure(at, 196).At(0, Ground);
    }

    private static void AddLosses(BattleEndPopup it, Transform content)
    {
        var titles = Kit.Row(content, gap: 0);
        // Each title takes one half of the width, 450. Index 0 is the player's side and index 1
        // the enemy, the same order as in noLosses and AddPlaces.
        it.lossesTitles = [.. new[] { "BattleEnd.OwnLosses", "BattleEnd.EnemyLosses" }.Select(
            key => Kit.Text(Kit.Cell(titles, Inner / 2, 24), key, TextLook.PaperNote, 21))];
        // 84 + 12 = 96 high. Both sets of places and the two "no losses" texts lie on top of each
        // other in this cell, so show one set at a time.
        var slots = Kit.Cell(content, Inner, SlotSize + 12);
        (it.slots5, it.leftSlots5, it.rightSlots5) = AddPlaces(slots, 5, 1);
        (it.slots7, it.leftSlots7, it.rightSlots7) = AddPlaces(slots, 7, 0.72f);
        // A quarter of 900 is 225, so the texts are centred in the two halves at -225 and 225.
        it.noLosses = [.. new[] { -1, 1 }.Select(side =>
            Kit.Localized(slots, "BattleEnd.NoLosses", Inner / 4 * side, 0, TextLook.Paper, 26))];
        // Transparent at first, because the texts lie over the places of the slots.
        foreach (var label in it.noLosses)
            label.startOpacity = 0;
        it.slotPrototype = Templates.Of(SlotTemplate);
    }

    /// <summary>
    /// Creates empty, scaled places for both sides and returns their inactive parent with the own
    /// and the enemy half. Seven places at 0.72 span 6 * 0.72 = 4.32 steps between the outer
    /// centres, hardly more than the 4 steps of five places at full size.
    /// </summary>
    private static (GameObject, Transform, Transform) AddPlaces(Transform at, int count, float scale)
    {
        var all = Kit.Group(at, "slots" + count);
        // ToArray runs the lazy query right here and just once, so both halves exist before the
        // parent is hidden, in the order own, enemy that the return value relies on.
        var sides = new[] { -1, 1 }.Select(side =>
        {
            var places = Kit.Group(all, side < 0 ? "own" : "enemy", Inner / 4 * side);
            // Centres the row on its half: for five places i - 2 gives -2 to 2, for seven i - 3
            // gives -3 to 3. Dividing by 2f keeps the half step that an even count would need.
            for (var i = 0; i < count; i++)
                Kit.Group(places, "place", (i - (count - 1) / 2f) * SlotStep * scale).localScale = new Vector3(scale, scale, 1);
            return places;
        }).ToArray();
        all.gameObject.SetActive(false);
        return (all.gameObject, sides[0], sides[1]);
    }

    private static BattleEndPopupSlot SlotTemplate()
    {
        var at = new GameObject("BattleEndPopupSlot").transform;
        var node = at.gameObject.AddComponent<QvOpacityController>();
        return at.gameObject.AddComponent<BattleEndPopupSlot>(it =>
        {
            it.opacityController = node;
            it.frame = Kit.Sprite(at, "portrait_blue", 0, 0, SlotSize);
            // The picture is chosen later: WhenStarted of the slot replaces both the bundle and
            // the sprite with those of the lost creature.
            it.unit = Kit.Sprite(at, "", 0, 1, bundle: "Creatures");
            it.unit.startScale = new Vector2(0.73f);
            // Veterans lose more than a thousand.
            Kit.Stretched(at, "plate_count", 20, -30, 54, 26);
            it.shadingText = Kit.Label(at, "", 20, -30, TextLook.Digits, size: 18).requiredTextMesh;
            // Has no picture until Heal plays the heart on it. The slot also attaches its
            // particles to this object.
            it.icon = Kit.Sprite(at, "", -28, 28);
        });
    }

    private static void AddGains(BattleEndPopup it, Transform at)
    {
        Kit.Inset(at, 0, 0, Inner, 84);
        it.gains = Kit.Row(at, gap: 20);
        var gold = Kit.Cell(it.gains, 190, 70);
        // In a cell from -95 to 95 the coin covers -91 to -29, and the number starts to its right
        // at -20.
        Kit.Icon(gold, "coin", 62).At(-60, 0);
        it.goldText = Kit.Label(gold, "0", -20, 0, TextLook.PaperBold, size: 40, TextAnchor.MiddleLeft).requiredTextMesh;
        (it.rewardText, it.rewardOpacity) = AddAmount(it.gains, "coin", "BattleEnd.Spoils");
        (it.recoveryText, it.recoveryOpacity) = AddAmount(it.gains, "heart", "BattleEnd.Healing");
        it.lootIcons = Kit.Group(Kit.Cell(it.gains, 0, 0), "loot");
        it.lootIconsBundle = QvSpriteBundle.Load("ItemResources");
        it.lootIconsSpacing = 10;
        it.lootScale = 0.9f;
    }

    /// <summary>Keeps its space while the amount is still hidden.</summary>
    private static (QvTextMesh, QvOpacityController) AddAmount(Transform row, string icon, string caption)
    {
        const float Room = 176;
        var amount = Kit.Group(Kit.Cell(row, Room, 70), "amount");
        // The opacity belongs to the group inside the cell. The cell itself stays in the row, so
        // the neighbours don't move when the amount appears.
        var node = Kit.Node(amount);
        // Half the room is 88: the icon covers -88 to -46, and both texts start at -38. That
        // leaves 176 - 50 = 126 for the caption.
        Kit.Icon(amount, icon, 42).At(21 - Room / 2, 0);
        FitText.Add(Kit.Localized(amount, caption, 50 - Room / 2, -17, TextLook.PaperNote, size: 19, TextAnchor.MiddleLeft), Room - 50);
        return (Kit.Label(amount, "", 50 - Room / 2, 11, TextLook.PaperBold, size: 28, TextAnchor.MiddleLeft), node);
    }

    private static void AddLevel(BattleEndPopup it, Transform at)
    {
        // 10 - 450 = -440, ten units inside the left edge. The bar and the experience text are
        // placed relative to it.
        const float Left = 10 - Inner / 2;
        it.levelText = Kit.Label(at, "", Left, 0, TextLook.PaperBold, size: 25, TextAnchor.MiddleLeft);
        // Lies exactly over levelText and starts transparent, so that one can be faded into the
        // other.
        it.newLevelText = Kit.Label(at, "", Left, 0, TextLook.PaperBold, size: 25, TextAnchor.MiddleLeft);
        it.newLevelText.startOpacity = 0;
        it.newLevelText.color = Color.Hex("#F0992E");
        it.xpFill = Kit.Bar(at, "blue", Left + 280, 0, 270);
        it.xpText = Kit.Label(at, "", Left + 428, 0, TextLook.PaperBold, size: 22, TextAnchor.MiddleLeft);
        // The text starts at -440 + 428 = -12 and may reach 148. The button begins at 190, so they
        // can't touch.
        FitText.Add(it.xpText, 160);
        it.xpText.startOpacity = 0;
        it.okButton = Kit.Button(at, Localization.GetMessage("BattleEnd.Onwards"), Inner / 2 - 130, 0, 260, 70, ButtonLook.Main);
    }

    private static void AddDuel(BattleEndPopup it, Transform at)
    {
        var rating = Kit.Group(at, "rating", -330, RatingY);
        it.leagueIcon = Kit.Sprite(rating, "league_1", 0, 0, size: 44);
        it.ratingText = Kit.Label(rating, "0", 36, 0, TextLook.PaperBold, size: 30, TextAnchor.MiddleLeft);
        it.ratingIncrement = Kit.Label(rating, "(+0)", 100, 0, TextLook.PaperBold, size: 25, TextAnchor.MiddleLeft);
        it.ratingLayout = rating.gameObject.AddComponent<QvAutoHorizontalLayout>();
        // A child of the number and not of the row: it moves along with the number and isn't a
        // separate element of the horizontal layout.
        Kit.Localized(it.ratingText.transform, "BattleEnd.Rating", 0, -28, TextLook.PaperNote, size: 19, TextAnchor.MiddleLeft);
        var medals = Kit.Group(at, "medals");
        it.killsMedals = medals.gameObject;
        // Five medals around the centre: 62 * (i - 2) gives -124, -62, 0, 62 and 124.
        it.ratingMedals = [.. Enumerable.Range(0, 5).Select(i => Kit.Sprite(medals, "medal_empty", 62 * (i - 2), 0, size: 56))];
        // The medals, percentMedals, prestige and huntPoints share the centre of the line, and the
        // two kinds of event points share x = 310. All start inactive; two at the same position
        // would overlap.
        medals.gameObject.SetActive(false);
        (it.percentMedals, it.percentMedalsText) = AddPoints(at, 0, "medal", "BattleEnd.Medals");
        (it.prestige, it.prestigeText) = AddPoints(at, 0, "star_full", "BattleEnd.Prestige");
        (it.huntPoints, it.huntPointsText) = AddPoints(at, 0, "skull", "BattleEnd.HuntPoints");
        (it.teamFight, it.teamFightPointsText) = AddPoints(at, 310, "xp", EventPoints);
        (it.onlinePoints, it.onlinePointsText) = AddPoints(at, 310, "flash", EventPoints);
    }

    /// <param name="caption">The name of the points, below their number.</param>
    private static (GameObject, QvTextMesh) AddPoints(Transform at, float x, string icon, string caption)
    {
        var row = Kit.Group(at, icon, x);
        Kit.Sprite(row, icon, -34, 0, size: 44);
        // The number and its caption share the left edge at -6, just right of the icon, which ends
        // at -34 + 22 = -12.
        var label = Kit.Label(row, "", -6, 11, TextLook.PaperBold, size: 28, TextAnchor.MiddleLeft);
        Kit.Localized(row, caption, -6, -17, TextLook.PaperNote, size: 19, TextAnchor.MiddleLeft);
        row.gameObject.SetActive(false);
        return (row.gameObject, label);
    }
}
