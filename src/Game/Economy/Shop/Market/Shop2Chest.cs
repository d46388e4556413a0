using System.Collections;

namespace Hexbanner;

/// <summary>
/// A card in the market that sells a chest.
/// </summary>
public abstract class Shop2Chest : Component
{
    public const float Width = 228, Height = 252;

    public ShopCard card;

    private (bool isAvailable, int price, GameCurrency currency, int seconds)? _shown;

    protected static Player player => Player.current;

    /// <summary>Whether the chest can be bought or opened now.</summary>
    protected abstract bool isAvailable { get; }

    protected abstract GameCost cost { get; }

    protected abstract int secondsToChest { get; }

    /// <summary>Contents drawn by the client; null when the server draws them and its operation shows them.</summary>
    protected virtual List<ChestResult>? result => null;

    protected abstract ChestType type { get; }

    /// <summary>Player level from which the chest is available.</summary>
    protected virtual int minLevel => 0;

    protected abstract IEnumerator Consume();

    protected virtual void OnTap() => Open();

    protected override void WhenStarted()
    {
        card.button.Tap = _ =>
        {
            if (isAvailable && player.level >= minLevel)
                OnTap();
        };
        Kit.HintArea(transform, 0, 0, Width, Height).Explain(() => Describe());
        ShowState();
    }

    protected override void EachFrame() => ShowState();

    /// <summary>Tells what is in the chest, and when it can be opened.</summary>
    protected virtual Hint Describe() => new Hint(card.title.text ?? "", Localization.GetMessage(GetType().Name + ".Contents")).With(
        player.level < minLevel ? Localization.GetMessageFormat("Shop2Popup.ChestFrom", minLevel)
        : isAvailable ? null
        : Localization.GetMessageFormat("Shop2Popup.ChestIn", Utilities.MakeTime(secondsToChest)));

    /// <summary>Shows the price on the button, or why the chest isn't available.</summary>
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

    protected void Open() => player.hostBehaviour.StartCoroutine(GetChestResult());

    private IEnumerator GetChestResult()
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

    /// <summary>Closes the market, so that the new level can be announced.</summary>
    private static void OnLevelUp()
    {
        if (FindObjectOfType<Shop2Popup>() is not { } market)
            return;
        market.Close();
        market.onLevelUp?.Invoke();
    }
}
