namespace Hexbanner;

/// <summary>A level of the track: the free reward, the points that open the level, and the premium reward.</summary>
internal static class BattlepassSlot
{
    public const float CellWidth = 370;
    public const float MarkerWidth = 110;
    public const float Width = 2 * CellWidth + MarkerWidth;
    private const float Height = 112;

    /// <summary>The height of a list that shows three levels, with the gaps and margins of <see cref="Kit.List"/>.</summary>
    public const float ListHeight = 3 * Height + 2 * 8 + 2 * 12;

    /// <param name="onTap">Called for a reward that can be taken or bought, and whether it is the premium one.</param>
    public static void Build(Transform entry, PassLevel level, int currentPoints, Action<PassLevel, bool> onTap)
    {
        var row = Kit.Row(entry, gap: 0);
        BuildCell(Kit.Cell(row, CellWidth, Height), level, level.free, side: -1, () => onTap(level, false));
        BuildMarker(row, level.points, level.next, currentPoints, currentPoints >= level.points ? TextLook.PaperBold : TextLook.Paper);
        BuildCell(Kit.Cell(row, CellWidth, Height), level, level.premium, side: 1, () => onTap(level, true));
    }

    /// <summary>The reward stands near the points, its button farther out.</summary>
    private static void BuildCell(Transform at, PassLevel level, PassCell cell, int side, Action onTap)
    {
        Kit.Inset(at, 0, 0, CellWidth - 8, Height - 8);
        if (!cell.reward.isKnown || cell.status == BattlepassSlotStatus.Unknown)
            return;
        cell.reward.ShowOn(Kit.Tile(at, 84).At(-side * 118, 0));
        var place = side * 50;
        switch (cell.status)
        {
            case BattlepassSlotStatus.Accepted:
                Kit.Sprite(at, "tick", place, 0, 56);
                break;
            case BattlepassSlotStatus.Locked:
                Kit.Sprite(at, "lock", place, 0, 48);
                break;
            case BattlepassSlotStatus.Available:
                Kit.Button(at, "RewardItemConversionPopup.OKContentText0", ButtonLook.Go).At(place, 0).Tap = _ => onTap();
                break;
            case BattlepassSlotStatus.AvailableBuy:
                Kit.Button(at, "ComplexBundleOfferPopupSlot.Open", ButtonLook.Info).At(place, 0).Tap = _ => onTap();
                break;
        }
    }

    /// <summary>A gold star once the level is reached, and a bar with the progress from there to the next level.</summary>
    public static void BuildMarker(Transform row, int points, int next, int currentPoints, TextLook look)
    {
        var at = Kit.Cell(row, MarkerWidth, Height);
        Kit.Sprite(at, currentPoints >= points ? "star_full" : "star_empty", 0, 20, 62);
        Kit.Label(at, points.ToString(), 0, -20, look, 24);
        if (next > points)
            Kit.Bar(at, "gold", 0, -47, MarkerWidth - 20, (float)(currentPoints - points) / (next - points));
    }
}
