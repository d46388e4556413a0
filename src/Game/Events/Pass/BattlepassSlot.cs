/*
 * Builds one row of the battle pass list from a PassLevel. Build places the free cell, the star
 * with its points and the premium cell side by side, and BuildCell draws both cells as mirror
 * images and picks the control for the reward's status. It keeps no state: taps go to the
 * callbacks of the caller, which fills the list again after a change.
 */
namespace Hexbanner;

/// <summary>A level of the track: the free reward, the points that open the level, and the premium reward.</summary>
internal static class BattlepassSlot
{
    public const float CellWidth = 370;
    /// <summary>
    /// 2 * 370 + 110 = 850; the popup's list is 30 wider.
    /// </summary>
    public const float Width = 2 * CellWidth + BattlepassSlotPoints.Width;
    /// <summary>
    /// The cells take the height of the points column, 112, which makes the list 3 * 112 + 16 + 24
    /// = 376 high.
    /// </summary>
    private const float Height = BattlepassSlotPoints.Height;

    /// <summary>The height of a list that shows three levels, with the gaps and margins of <see cref="Kit.List"/>.</summary>
    public const float ListHeight = 3 * Height + 2 * 8 + 2 * 12;

    /// <param name="openSlot">Takes the level's free or premium reward.</param>
    public static void Build(
        Transform entry, PassLevel level, int currentPoints, Action<PassLevel, bool> openSlot, Action openPremium)
    {
        // The order in which the children are added is their order in the row, and must match the
        // column titles of the popup.
        var row = Kit.Row(entry, gap: 0);
        BuildCell(
            Kit.Cell(row, CellWidth, Height), level.free, side: -1,
            () => DescribeLock(level, premium: false), () => openSlot(level, false), openPremium);
        BattlepassSlotPoints.Build(
            row, level.points, level.next, currentPoints, currentPoints >= level.points ? TextLook.PaperBold : TextLook.Paper);
        BuildCell(
            Kit.Cell(row, CellWidth, Height), level.premium, side: 1,
            () => DescribeLock(level, premium: true), () => openSlot(level, true), openPremium);
    }

    private static Hint DescribeLock(PassLevel level, bool premium) => new(
        Localization.GetMessageFormat("BattlepassSlot.Lock", level.points),
        premium ? Localization.GetMessage("BattlepassSlot.PremiumLock") : "");

    /// <summary>The reward stands near the points, its button farther out.</summary>
    private static void BuildCell(Transform at, PassCell cell, int side, Func<Hint> describeLock, Action openSlot, Action openPremium)
    {
        Kit.Inset(at, 0, 0, CellWidth - 8, Height - 8);
        // Leaves an empty frame. The check must come before ShowOn, which uses the kind as an
        // index into its table of looks.
        if (!cell.reward.isKnown || cell.status == BattlepassSlotStatus.Unknown)
            return;
        // The free cell has side -1, so its tile is at 118, towards the points on its right, and
        // its button or sign at -50. The premium cell has them at -118 and 50.
        cell.reward.ShowOn(Kit.Tile(at, 84).At(-side * 118, 0));
        var place = side * 50;
        // The status is a number cast from the reply; one without a case here shows the reward
        // alone.
        switch (cell.status)
        {
            case BattlepassSlotStatus.Accepted:
                Kit.Sprite(at, "tick", place, 0, 56);
                break;
            case BattlepassSlotStatus.Locked:
                Kit.Sprite(at, "lock", place, 0, 48);
                Kit.HintArea(at, place, 0, 70, 70).Explain(() => describeLock());
                break;
            case BattlepassSlotStatus.Available:
                Kit.Button(at, "RewardItemConversionPopup.OKContentText0", ButtonLook.Go).At(place, 0).Tap = _ => openSlot();
                break;
            // The level is reached but the pass is missing, so the button leads to the purchase of
            // the pass instead of an order for the reward.
            case BattlepassSlotStatus.AvailableBuy:
                var button = Kit.Button(at, "ComplexBundleOfferPopupSlot.Open", ButtonLook.Info).At(place, 0);
                button.Tap = _ => openPremium();
                button.Explain(static () => new Hint(Localization.GetMessage("BattlepassSlot.PremiumAccess")));
                break;
        }
    }
}
