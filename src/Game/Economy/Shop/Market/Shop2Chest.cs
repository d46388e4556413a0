using System.Collections;

namespace Hexbanner;

/// <summary>
/// A chest on the counter of the market. What a tap orders goes on when the market is closed, and further taps do nothing
/// until it is done.
/// </summary>
public abstract class Shop2Chest : Component
{
    public ShopCard card;

    private Routine? _opening;
    private (bool isAvailable, int price, GameCurrency currency, int seconds)? _shown;

    protected static Player player => Player.current;

    /// <summary>It can be bought or taken now.</summary>
    protected abstract bool isAvailable { get; }

    protected abstract GameCost cost { get; }

    protected abstract int secondsToChest { get; }

    /// <summary>What the game drew itself; null when the contents come with the next save, which shows them.</summary>
    protected virtual List<ChestResult>? result => null;

    protected abstract ChestType type { get; }

    /// <summary>From here on the chest can be had.</summary>
    protected virtual int minLevel => 0;

    protected abstract IEnumerator Consume();

    protected abstract void OnTap();

    protected override void WhenStarted()
    {
        card.button.Tap = _ =>
        {
            if (isAvailable && player.level >= minLevel && _opening is null or { isDone: true })
                OnTap();
        };
        ShowState();
    }

    protected override void EachFrame() => ShowState();

    /// <summary>The button tells the price, or why there is none.</summary>
    private void ShowState()
    {
        var state = (isAvailable, cost.value, cost.currency, isAvailable ? 0 : secondsToChest);
        if (state == _shown)
            return;
        _shown = state;
        var isLocked = player.level < minLevel;
        card.button.IsEnabled = isAvailable && !isLocked;
        card.button.Set(card.button.IsEnabled ? cost : default);
        card.button.text = isLocked ? Localization.GetMessageFormat("Shop2ChestNormal.AvailableFrom", minLevel)
            : !isAvailable ? Utilities.MakeTime(secondsToChest)
            : cost.value == 0 ? Localization.GetMessage("Shop2ChestFree.Open")
            : "";
    }

    protected void Open()
    {
        if (_opening is null or { isDone: true })
            _opening = player.hostBehaviour.StartCoroutine(Opening());
    }

    protected void AskForDiamonds(string question) => PromptPopup.Ask(Localization.GetMessage(question), () =>
    {
        if (player.Check(cost))
            Open();
        else
            DiamondShopPopup.ShowNotEnough();
    });

    private IEnumerator Opening()
    {
        yield return Consume();
        if (result is { } contents)
        {
            var popup = CommonUI.current.MakeChestResultPopup(contents, ChestResultType.Creatures);
            popup.chest = type;
            popup.onLevelUp = OnLevelUp;
            player.Save(false);
        }
    }

    /// <summary>The market makes room for the new level.</summary>
    private static void OnLevelUp()
    {
        if (FindObjectOfType<Shop2Popup>() is not { } market)
            return;
        market.Close();
        market.onLevelUp?.Invoke();
    }
}
