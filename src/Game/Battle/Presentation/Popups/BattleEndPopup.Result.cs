/*
 * Prepares gold, experience and loot for the animation, which later reveals and counts them. Texts
 * are written at once, but the elements that pop in get an opacity of 0, and rows without an
 * amount are switched off. Experience is turned into two crop widths of the bar's sprite, before
 * and after the battle. Loot icons are laid out from left to right, then scaled and centred as a
 * group.
 */
namespace Hexbanner;

// The rewards of the battle.
public sealed partial class BattleEndPopup
{
    /// <summary>Resources are scaled down to fit into this width.</summary>
    private const float WidestLoot = 270;

    /// <summary>The row of all rewards.</summary>
    public Transform gains;

    public TextMesh? goldText;
    public QvTextMesh? rewardText;
    public QvOpacityController? rewardOpacity;
    public QvTextMesh? recoveryText;
    public QvOpacityController? recoveryOpacity;

    public QvTextMesh levelText;
    public QvTextMesh newLevelText;
    public QvTextMesh xpText;
    public QvCroppedSprite xpFill;

    public Transform? lootIcons;
    public QvSpriteBundle? lootIconsBundle;
    public float lootIconsSpacing;
    public float lootScale = 1;

    /// <summary>
    /// Null without loot. Otherwise there is one entry for each resource, which stays null if its
    /// id isn't in the table.
    /// </summary>
    private QvSprite?[]? _lootIcons;

    // The cropped width of the experience bar's sprite.
    private int _startXPCrop;
    private int _endXPCrop;

    private void ConfigureGold()
    {
        if (goldText != null)
            goldText.text = "0";
        // Negated, as healing is a cost that is taken from the winnings.
        Hide(recoveryText, recoveryOpacity, -BattleResult.goldMinus);
        // Without healing the total says it all.
        Hide(rewardText, rewardOpacity, noHealing || BattleResult.goldMinus == 0 ? 0 : BattleResult.goldPlus);
        // The whole row goes only if there is neither gold nor loot.
        if (BattleResult.goldPlus == 0 && BattleResult.itemResources is not { Count: > 0 })
            gains.parent!.gameObject.SetActive(false);
    }

    private static void Hide(QvTextMesh? label, QvOpacityController? node, int amount)
    {
        if (label != null)
            label.text = Tables.FormatAmount(amount);
        if (node != null)
            node.opacity = 0;
        // Hidden without an amount; the remaining ones are centred.
        if (node != null && amount == 0)
            node.transform.parent!.gameObject.SetActive(false);
    }

    private void ConfigureExperience()
    {
        var player = Player.current;
        levelText.text = Localization.GetMessageFormat("BattleEnd.Level", player.level);
        xpText.text = player.isAtLastLevel || BattleResult.xp == 0 ? "" : Localization.GetMessageFormat("BattleEnd.XP", BattleResult.xp);
        // The player's experience already includes the gain, but the level isn't raised yet. The
        // start is therefore computed backwards, and experience beyond this level simply gives a
        // full bar.
        _startXPCrop = CropOf(player.level, player.xp - BattleResult.xp);
        _endXPCrop = CropOf(player.level, player.xp);
        CropExperience(_startXPCrop);
    }

    /// <summary>How much of the bar is cut off at this level. A level without required experience counts as complete.</summary>
    private int CropOf(int level, int xp)
    {
        // Entry level - 1 holds the experience at which the level begins, and the next entry its
        // end. At the last level both are the same entry, so nothing is needed and the bar is
        // full.
        var low = Tables.Levels[Math.Max(0, level - 1)].XP;
        var needed = Tables.Levels[Math.Min(level, Tables.Levels.Length - 1)].XP - low;
        // With a width of 200, a level from 500 to 600 and 525 experience, 75 of 100 are missing
        // and 150 are cut off.
        return needed <= 0 ? 0 : (int)MathF.Floor(xpFill.GetSpriteArea().width * (needed - Math.Clamp(xp - low, 0, needed)) / needed);
    }

    private void CropExperience(int right)
    {
        xpFill.crop.right = right;
        xpFill.UpdateCrop();
    }

    private void ConfigureLoot()
    {
        if (BattleResult.itemResources is not { Count: > 0 } resources || lootIcons == null)
            return;
        lootIconsBundle?.Preload();
        _lootIcons = new QvSprite?[resources.Count];
        // The left edge of the next icon. An unknown resource doesn't advance it, so it leaves no
        // gap.
        var next = 0f;
        for (var i = 0; i < resources.Count; i++)
            if (Tables.FindItemResourceIndex(resources[i].id) is >= 0 and var index)
                _lootIcons[i] = AddLootIcon(Tables.ItemResources[index], ref next);
        // Takes off the spacing that was added after the last icon.
        MakeRoomForLoot(next - lootIconsSpacing);
    }

    private void MakeRoomForLoot(float width)
    {
        // Only ever shrinks: a width of 540 gets a scale of 0.5, and the row then runs from -135
        // to 135.
        var scale = Math.Min(1, WidestLoot / width);
        lootIcons!.localScale = new Vector3(scale, scale, 1);
        lootIcons.localPosition = new Vector3(-width * scale / 2, 0, 0);
        // The layout has to know the scaled width to place this cell among the other rewards.
        lootIcons.parent!.gameObject.GetComponent<LayoutCell>()!.area = new Rect(-width * scale / 2, -1, width * scale, 2);
    }

    private QvSprite AddLootIcon(Tables.ItemResourceInfo resource, ref float next)
    {
        var made = new GameObject(resource.Id, lootIcons!) { layer = gameObject.layer };
        var icon = made.AddComponent<QvSprite>(it =>
        {
            it.spriteBundle = lootIconsBundle;
            it.startSprite = resource.Icon;
            it.startScale = new Vector2(lootScale);
            it.opacityController = opacityController;
            // Stays invisible until ShowLoot fades it in.
            it.startOpacity = 0;
        });
        var area = icon.GetSpriteArea();
        // Lines up the sprite's left edge, not its origin: an area from -20 to 20 at next = 0 puts
        // the icon at 20, and the following one starts at 40 plus the spacing.
        var x = MathF.Round(next - area.x);
        made.transform.localPosition = new Vector3(x, 0, 0);
        next = x + area.xMax + lootIconsSpacing;
        Explain(Kit.HintArea(made.transform, area.center.X, area.center.Y, area.width, area.height), () => resource.GetHint());
        return icon;
    }
}
