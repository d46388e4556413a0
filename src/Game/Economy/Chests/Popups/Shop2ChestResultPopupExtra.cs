namespace Hexbanner;

/// <summary>Shows many results in two rows, without experience and notes.</summary>
public sealed partial class Shop2ChestResultPopupExtra : Shop2ChestResultPopup
{
    private const int MaxInOneRow = 5;
    private const float RowHeight = 130;

    /// <summary>Keeps long names in the lower row clear of the button.</summary>
    private const float RowsLift = 20;

    protected override float finalSeconds => 0;

    protected override int cardsPerPage => 2 * MaxInOneRow;

    protected override Vector2 GetPlace(int index, int count)
    {
        if (count <= MaxInOneRow)
            return new Vector2(base.GetPlace(index, count).X, 0);
        var upper = count - count / 2;
        return index < upper
            ? base.GetPlace(index, upper) with { Y = RowsLift + RowHeight }
            : base.GetPlace(index - upper, count / 2) with { Y = RowsLift - RowHeight };
    }

    protected override void ConfigureSlot(Shop2ChestResultSlot slot, ChestResult result)
    {
        base.ConfigureSlot(slot, result);
        slot.HideNote();
    }
}
