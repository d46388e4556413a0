/*
 * Shows how many free scrolls the player has, or the time until the next one, and hands them out
 * on a tap. ShowState runs each frame but rebuilds the labels only when the count changes.
 */
namespace Hexbanner;

/// <summary>The free spell of the day.</summary>
public sealed partial class LibraryScrollFree : LibraryScroll
{
    public QvTextMesh freeLabel;
    public QvTextMesh countLabel;
    public QvOpacityController timerOpacity;
    public TimerGroup timer;

    private ScrollFree _scroll;
    /// <summary>
    /// No real count, so the first ShowState fills in the card even if the count is 0.
    /// </summary>
    private int _count = -1;

    protected override void WhenStarted()
    {
        base.WhenStarted();
        _scroll = Player.current.scrollFree;
        ShowState();
    }

    protected override void EachFrame() => ShowState();

    private void ShowState()
    {
        timer.Set(_scroll.secondsToChest);
        if (_count == _scroll.count)
            return;
        _count = _scroll.count;
        var hasScroll = _count > 0;
        applyButton.IsEnabled = hasScroll;
        countLabel.text = hasScroll ? $"×{_count}" : "";
        freeLabel.text = hasScroll ? Localization.GetMessage("SpellsLibraryPopup.FreeScrollContentCost2") : "";
        timerOpacity.opacity = hasScroll ? 0 : 1;
    }

    protected override void OnTap()
    {
        if (_scroll.count < 1)
            return;
        // Normally a coroutine consumes the scroll. In the beginner case the spells are available
        // at once, so the count, the result popup and saving are handled here.
        if (!ScrollFree.SpellsOnlyBeginner)
        {
            StartCoroutine(_scroll.Consume());
            return;
        }
        var spells = ScrollFree.Consume(1);
        _scroll.RefreshCount();
        CommonUI.current.MakeChestResultPopup(spells, ChestResultType.Spells).chest = ChestType.ScrollFree;
        Player.current.Save(false);
    }
}
