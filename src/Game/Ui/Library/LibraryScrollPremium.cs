namespace Hexbanner;

/// <summary>A set of books for diamonds, without a cooldown.</summary>
public sealed partial class LibraryScrollPremium : LibraryScroll
{
    public CostGroup cost;

    private ScrollPremium _chest;
    private int _cost = -1;

    protected override void WhenStarted()
    {
        base.WhenStarted();
        _chest = Player.current.scrollPremium;
        applyButton.enabled = true;
        ShowState();
    }

    protected override void EachFrame() => ShowState();

    private void ShowState()
    {
        if (_cost != _chest.cost)
            cost.Set(_cost = _chest.cost);
    }

    protected override void OnTap() => StartCoroutine(_chest.Consume(
        $"{foreignNote}\n{Localization.GetMessageFormat("LibraryScrollPremium.SetBook", _chest.cost)}".TrimStart()));
}
