/*
 * Shows either the price of the book or the time until it is available again, and starts the
 * purchase on a tap. ShowState polls the player's scroll each frame.
 */
namespace Hexbanner;

/// <summary>A book of spells for gold, with a cooldown.</summary>
public sealed partial class LibraryScrollNormal : LibraryScroll
{
    public QvOpacityController opacityCost;
    public QvOpacityController opacityTimer;
    public CostGroup cost;
    public TimerGroup timer;

    private ScrollNormal _chest;
    private bool _isAvailable;
    private int _cost = -1;

    protected override GameCost? increment => new GameCost(GameCurrency.Gold, ScrollNormal.CostIncrement);

    protected override void WhenStarted()
    {
        base.WhenStarted();
        _chest = Player.current.scrollNormal;
        ShowState();
    }

    protected override void EachFrame() => ShowState();

    private void ShowState()
    {
        if (!_chest.isAvailable)
            timer.Set(_chest.secondsToChest);
        // The timer above must run on each frame, but the rest changes only with these two values.
        // The initial cost of -1 makes the first comparison fail, even for a book that isn't
        // available.
        if ((_isAvailable, _cost) == (_chest.isAvailable, _chest.cost))
            return;
        _isAvailable = _chest.isAvailable;
        _cost = _chest.cost;
        applyButton.IsEnabled = _isAvailable;
        (opacityCost.opacity, opacityTimer.opacity) = _isAvailable ? (1, 0) : (0, 1);
        cost.Set(_cost);
    }

    protected override void OnTap() => StartCoroutine(_chest.Consume());
}
