/*
 * Sells the set of books and keeps its displayed price current, since the price can rise. The
 * button stays usable even if nothing new can be found; the player is then warned in the text
 * passed to Consume.
 */
namespace Hexbanner;

/// <summary>A set of books for diamonds, without a cooldown.</summary>
public sealed partial class LibraryScrollPremium : LibraryScroll
{
    public CostGroup cost;

    /// <summary>The line with the number of spells.</summary>
    public QvTextMesh contents;

    private ScrollPremium _chest;
    private int _cost = -1;

    protected override GameCost? increment => new GameCost(GameCurrency.Diamonds, ScrollPremium.CostIncrement);

    protected override void WhenStarted()
    {
        base.WhenStarted();
        if (!hasNewSpells)
            contents.text = Localization.GetMessage("SpellsLibraryPopup.FiveKnown");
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

    /// <summary>
    /// Without a note the text would begin with an empty line, which TrimStart removes.
    /// </summary>
    protected override void OnTap() => StartCoroutine(_chest.Consume(
        $"{knownNote}\n{Localization.GetMessageFormat("LibraryScrollPremium.SetBook", _chest.cost)}".TrimStart()));
}
