namespace Hexbanner;

public sealed partial class BattleEndPopup
{
    private const float Middle = -46;
    private const float Width = 940;
    private const float Height = 400;
    private const float SlotSize = 84;

    [Template("Prefabs/BattleEndPopup")]
    private static BattleEndPopup Template() => Kit.Popup<BattleEndPopup>((it, at) =>
    {
        Fill(it, at);
        // A duel has its rating there.
        Kit.Localized(at, "BattleEnd.OwnLosses", -446, Middle + 130, TextLook.PaperNote, 21, TextAnchor.MiddleLeft);
        Kit.Localized(at, "BattleEnd.EnemyLosses", 18, Middle + 130, TextLook.PaperNote, 21, TextAnchor.MiddleLeft);
    });

    [Template("Prefabs/BattleEndDuelPopup")]
    private static BattleEndPopup DuelTemplate() => Kit.Popup<BattleEndPopup>((it, at) =>
    {
        Fill(it, at);
        AddDuel(it, at, Middle + 134);
    });

    private static void Fill(BattleEndPopup it, Transform at)
    {
        (it.victorySound, it.defeatSound, it.openSound) = ("ui_victory", "ui_defeat", "");
        it.glory = Kit.Picture(at, "glory", 0, Middle + Height / 2 + 30, 780, "BattleEffects");
        it.hero = Kit.Picture(at, "hero", 0, Middle + Height / 2 - 22, 0, "BattleEndPopup-Knights");
        it.hero.startScale = new Vector2(0.82f);
        it.backgroundSprite = Kit.Panel(at, 0, Middle, Width, Height);
        it.titleText = Kit.Ribbon(at, Localization.GetMessage("BattleEnd.Victory"), 0, Middle + Height / 2 + 4, 42);
        AddSlots(it, at, Middle + 74);
        AddGains(it, at, Middle - 36);
        AddLevel(it, at, Middle - 136);
        it.okButton = Kit.Button(at, Localization.GetMessage("BattleEnd.Onwards"), 330, Middle - 136, 220, 64, ButtonLook.Main);
        // After the button, or it would take the taps on it.
        it.globalTap = Kit.TapArea(at, 0, 0, 4000, 2000);
    }

    private static void AddSlots(BattleEndPopup it, Transform at, float y)
    {
        (it.slots5, it.leftSlots5, it.rightSlots5) = AddPlaces(at, y, 5, 1);
        (it.slots7, it.leftSlots7, it.rightSlots7) = AddPlaces(at, y, 7, 0.72f);
        it.slotPrototype = Templates.Of(SlotTemplate);
    }

    private static (GameObject, Transform, Transform) AddPlaces(Transform at, float y, int count, float scale)
    {
        var all = Kit.Group(at, "slots" + count, 0, y);
        var sides = new[] { -1, 1 }.Select(side =>
        {
            var places = Kit.Group(all, side < 0 ? "own" : "enemy", 232 * side);
            for (var i = 0; i < count; i++)
                Kit.Group(places, "place", (i - (count - 1) / 2f) * 88 * scale).localScale = new Vector3(scale, scale, 1);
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
            it.frame = Kit.Picture(at, "portrait_blue", 0, 0, SlotSize);
            it.unit = Kit.Picture(at, "", 0, 1, 0, "Creatures");
            it.unit.startScale = new Vector2(0.73f);
            it.shadingText = Kit.Label(at, "", 34, -28, TextLook.Button, 22, TextAnchor.MiddleRight).textMesh!;
            it.icon = Kit.Picture(at, "", -28, 28);
        });
    }

    private static void AddGains(BattleEndPopup it, Transform at, float y)
    {
        Kit.Inset(at, 0, y, Width - 50, 78);
        Kit.Picture(at, "coin", -405, y, 50);
        it.goldText = Kit.Label(at, "0", -372, y, TextLook.PaperBold, 32, TextAnchor.MiddleLeft).textMesh!;
        (it.rewardText, it.rewardOpacity) = AddAmount(at, -190, y, "coin", "BattleEnd.Spoils");
        (it.recoveryText, it.recoveryOpacity) = AddAmount(at, -50, y, "heart", "BattleEnd.Healing");
        it.lootIcons = Kit.Group(at, "loot", 150, y);
        (it.lootIconsBundle, it.lootIconsSpacing, it.lootScale) = (QvSpriteBundle.Load("ItemResources"), 10, 0.7f);
    }

    private static (QvTextMesh, QvOpacityController) AddAmount(Transform at, float x, float y, string icon, string caption)
    {
        var group = Kit.Group(at, "amount", x, y);
        var node = Kit.Node(group);
        Kit.Picture(group, icon, -30, 0, 34);
        Kit.Localized(group, caption, -8, -16, TextLook.PaperNote, 18, TextAnchor.MiddleLeft);
        return (Kit.Label(group, "", -8, 10, TextLook.Paper, 26, TextAnchor.MiddleLeft), node);
    }

    private static void AddLevel(BattleEndPopup it, Transform at, float y)
    {
        it.levelText = Kit.Label(at, "", -430, y, TextLook.PaperBold, 24, TextAnchor.MiddleLeft);
        it.newLevelText = Kit.Label(at, "", -430, y, TextLook.PaperBold, 24, TextAnchor.MiddleLeft);
        (it.newLevelText.startOpacity, it.newLevelText.color) = (0, Color.Hex("#F0992E"));
        it.xpFill = Kit.Bar(at, "blue", -160, y, 300);
        it.xpText = Kit.Label(at, "", 6, y, TextLook.PaperBold, 22, TextAnchor.MiddleLeft);
        it.xpText.startOpacity = 0;
    }

    private static void AddDuel(BattleEndPopup it, Transform at, float y)
    {
        var rating = Kit.Group(at, "rating", -330, y);
        Kit.Picture(rating, "league_1", 0, 0, 36);
        it.ratingText = Kit.Label(rating, "0", 30, 0, TextLook.PaperBold, 26, TextAnchor.MiddleLeft);
        it.ratingIncrement = Kit.Label(rating, "(+0)", 90, 0, TextLook.Paper, 24, TextAnchor.MiddleLeft);
        it.ratingLayout = rating.gameObject.AddComponent<QvAutoHorizontalLayout>();
        var medals = Kit.Group(at, "medals", 0, y);
        it.killsMedals = medals.gameObject;
        it.ratingMedals = [.. Enumerable.Range(0, 5).Select(i => Kit.Picture(medals, "medal_empty", 62 * (i - 2), 0, 52))];
        (it.percentMedals, it.percentMedalsText) = AddPoints(at, 0, y, "medal");
        (it.prestige, it.prestigeText) = AddPoints(at, 0, y, "star_full");
        (it.huntPoints, it.huntPointsText) = AddPoints(at, 0, y, "skull");
        (it.teamFight, it.teamFightPointsText) = AddPoints(at, 260, y, "xp");
        (it.onlinePoints, it.onlinePointsText) = AddPoints(at, 370, y, "flash");
    }

    private static (GameObject, QvTextMesh) AddPoints(Transform at, float x, float y, string icon)
    {
        var row = Kit.Group(at, icon, x, y);
        Kit.Picture(row, icon, -34, 0, 40);
        var label = Kit.Label(row, "", -8, 0, TextLook.PaperBold, 26, TextAnchor.MiddleLeft);
        row.gameObject.SetActive(false);
        return (row.gameObject, label);
    }
}
