using System.Collections;

namespace Hexbanner;

/// <summary>Shows how long an event is still locked, and offers to unlock it for diamonds.</summary>
public sealed partial class NodeEventCooldownPopup : Popup
{
    public QvButtonBase _closeButton;
    public QvTextMesh _title;
    public QvTextMesh _waitText;
    public Countdown _waitTimer;
    public QvTextMesh _availableText;

    /// <summary>Unlocks the event for diamonds, or starts it when it is unlocked.</summary>
    public PriceButton _button;

    /// <summary>The sprite of the event.</summary>
    public QvSprite icon;

    /// <summary>The parts that are visible while the event is locked, and while it is unlocked.</summary>
    public QvOpacityController waiting, available;

    private bool _isShownUnlocked = true;

    /// <summary>True when the player wants to start the event.</summary>
    public bool startBattle { get; private set; }

    /// <summary>The event, which is locked.</summary>
    public CooldownEvent node { get; set; } = null!;

    public string availableText { set => _availableText.text = value; }
    public string waitText { set => _waitText.text = value; }
    public string availableButtonText { private get; set; } = Localization.GetMessage("NodeEventCooldownPopup.GoOn");

    private double secondsLeft => Math.Max(0, (node.unlockTimeUtc - Clock.utcNow).TotalSeconds);

    private static int GetCost(int seconds) => Tables.GetTimerUnlockCost(seconds / 60);

    protected override void OnConfigure()
    {
        if (node == null)
        {
            Log.Warning("There is no event to wait for");
            Close();
            return;
        }
        _closeButton.Tap = CloseHandler;
        _button.Tap = _ => OnTap();
        _waitTimer.Follow(() => secondsLeft);
        icon.Play(node.popupIcon);
        Refresh();
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        if (_isShownUnlocked)
            return;
        _button.Set(new GameCost(GameCurrency.Diamonds, GetCost((int)Math.Round(secondsLeft))));
        if (node.isUnlocked)
            Refresh();
    }

    private void Refresh()
    {
        _isShownUnlocked = node.isUnlocked;
        _title.text = Localization.GetMessage(
            _isShownUnlocked ? "NodeEventCooldownPopup.ContentAvailable0" : "NodeEventCooldownPopup.Wait");
        (waiting.opacity, available.opacity) = _isShownUnlocked ? (0, 1) : (1, 0);
        if (!_isShownUnlocked)
            return;
        _button.text = availableButtonText;
        _button.Set(default);
    }

    private void OnTap()
    {
        if (!isReady)
            return;
        if (node.isUnlocked)
            GoOn();
        else
            StartCoroutine(OfferToSkip((int)secondsLeft));
    }

    private void GoOn()
    {
        startBattle = true;
        Close();
    }

    /// <summary>The price is fixed when the player clicks the button, even if he answers the question later.</summary>
    private IEnumerator OfferToSkip(int seconds)
    {
        var cost = GetCost(seconds);
        var prompt = PromptPopup.Create(Localization.GetMessageFormat("NodeEventCooldownPopup.OpenBattle", cost), 1, 1);
        yield return Utilities.WaitForPopup(prompt);
        if (prompt.result != PromptPopupResult.Yes || !isReady)
            yield break;
        // The event can unlock while the question is open. Then nothing is paid.
        if (node.isUnlocked || Pay(cost, seconds))
            GoOn();
        else
            DiamondShopPopup.ShowNotEnough();
    }

    private bool Pay(int cost, int seconds)
    {
        if (!Player.current.SpendDiamonds(cost, "BoostPVEBattle", node.node.name))
            return false;
        node.UnlockCooldown();
        var log = new JObject();
        var action = node.FillCooldownLog(log);
        (log["diamonds"], log["cooldown"]) = (-cost, seconds);
        Player.current.LogAction(action, log);
        Player.current.Save(false);
        return true;
    }
}
