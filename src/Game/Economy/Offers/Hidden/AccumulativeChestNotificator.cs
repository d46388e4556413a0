/*
 * Shows the warrior's chest as a button that appears once the server has reported its state.
 * Refresh starts Ask, which stores the reply in chest and fades the button in, or hides it. This
 * happens at the start, after a save with a changed number of stars, some seconds after a failed
 * request, and when the popup invokes its action. EachFrame reads chest and retryTime to update
 * the countdown and to repeat a failed request, and Open hands the chest to the popup.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The button of the warrior's chest at the edge of a screen, with its diamonds and the time until it opens.</summary>
public sealed class AccumulativeChestNotificator : Component
{
    /// <summary>
    /// Players up to and including this level get no request, so their button stays hidden.
    /// </summary>
    private const int LastLevelWithoutChest = 5;
    private const float AppearTime = 0.1f;
    private const float Size = 84;
    private const float SecondsToRepeat = 10;

    public QvSpriteButton _button;
    public QvOpacityController _opacityController;
    public QvSprite _iconIndicator;
    public QvTextMesh _currentAmount;
    public QvTextMesh _collectLabel;

    /// <summary>
    /// Null until a request succeeds, and again after one fails.
    /// </summary>
    private AccumulativeChest? chest;

    /// <summary>The player's stars at the last request. Each new one adds diamonds to the chest.</summary>
    private int knownStars;

    /// <summary>When a failed request is repeated, in seconds of <see cref="Time.unscaled"/>.</summary>
    private double? retryTime;

    private static Player player => Player.current;

    public static AccumulativeChestNotificator Add(Transform corner)
    {
        var node = Kit.Node(Kit.Group(corner, "chest"));
        node.startOpacity = 0;
        var button = Kit.PictureButton(node.transform, "portrait_violet", 0, 0, Size);
        Kit.Sprite(button.transform, "chest_warrior", 0, 10, Size * 0.6f, "City");
        var amount = Kit.Label(button.transform, "", 0, -22, TextLook.Digits, 21);
        var alert = Kit.Sprite(button.transform, "news", 8 - Size / 2, Size / 2 - 8, 30, "City");
        Kit.Stretched(node.transform, "pill", 0, -Size / 2 - 4, 92, 26);
        var label = Kit.Label(node.transform, "", 0, -Size / 2 - 4, TextLook.Digits, 17);
        FitText.Add(label, 80);
        // In front of the bars at the top of the screen, which the tooltip reaches.
        ButtonHints.Add(node.transform, z: -36).Explain(button, static () => new Hint(
            Localization.GetMessage("AccumulativeChestOfferPopup.Title"), AccumulativeChestOfferPopup.description));
        // The component's methods use these fields without null checks, so each has to be assigned
        // here.
        return node.gameObject.AddComponent<AccumulativeChestNotificator>(it =>
        {
            it._opacityController = node;
            it._button = button;
            it._iconIndicator = alert;
            it._currentAmount = amount;
            it._collectLabel = label;
        });
    }

    [Example("warrior-chest-sign")]
    private static void Show()
    {
        ExampleGround.Show();
        // The level has to be above LastLevelWithoutChest, or the sign would never ask for the
        // sample reply.
        SampleGame.Open(player, level: 24);
        var sign = Add(new GameObject("screen").transform);
        SampleReplies.Give(sign, "getWarriorChest", AccumulativeChestOfferPopup.Sample(diamonds: 84, secondsLeft: 190_000));
    }

    protected override void WhenStarted()
    {
        // Invisible and deaf to taps until Ask has a chest to show, since Open needs one.
        _opacityController.opacity = 0;
        _button.ShouldReceiveInput = false;
        _button.Tap = _ => Open();
        if (player.level <= LastLevelWithoutChest)
            return;
        SaveManager.OnStatusChanged += RefreshAfterSave;
        Refresh();
    }

    /// <summary>
    /// The event is static and would otherwise keep calling a destroyed button. Removing a handler
    /// that was never added, as for low levels, does nothing.
    /// </summary>
    protected override void WhenDestroyed() => SaveManager.OnStatusChanged -= RefreshAfterSave;

    /// <summary>Asks again after a save that brought new stars to the server.</summary>
    private void RefreshAfterSave(RemoteRequestSecure save)
    {
        if (save.status == RemoteRequestStatus.OK && player.starsEarned != knownStars)
            Refresh();
    }

    /// <summary>Asks the server for the state of the chest.</summary>
    public void Refresh() => this.StartRequest(Ask());

    private IEnumerator Ask()
    {
        // Taken before the wait, because the player can earn stars while the request runs. Those
        // then still differ from knownStars, and the next successful save asks again.
        var stars = player.starsEarned;
        using var request = Remote.GetWarriorChest();
        yield return request;
        knownStars = stars;
        retryTime = request.status == RemoteRequestStatus.OK ? null : Time.unscaled + SecondsToRepeat;
        chest = request.status == RemoteRequestStatus.OK ? AccumulativeChest.Read(request.result) : null;
        // A chest that opens for free is shown regardless of the setting. One that is for sale
        // also needs warriorChestAvailable.
        if (chest is null || !(chest.openFree || player.cache.vars.warriorChestAvailable))
        {
            _opacityController.opacity = 0;
            _button.ShouldReceiveInput = false;
            yield break;
        }
        _currentAmount.text = chest.GetAmountText("badc40");
        _button.ShouldReceiveInput = true;
        // Fades in over AppearTime. After a later refresh the button is already opaque, so the
        // loop ends at once and nothing flickers.
        while (_opacityController.opacity < 1)
        {
            _opacityController.opacity = Math.Min(1, _opacityController.opacity + Time.delta / AppearTime);
            yield return null;
        }
    }

    protected override void EachFrame()
    {
        // A comparison with null is false, so nothing happens unless a retry is due. The time is
        // cleared before the request starts, or every frame until the reply would start another
        // one.
        if (retryTime <= Time.unscaled)
        {
            retryTime = null;
            Refresh();
        }
        if (chest is null)
            return;
        var isOver = chest.secondsLeft <= 0;
        // Rounded up, so that the countdown shows 1 during the last second and reaches the collect
        // text without showing 0.
        _collectLabel.text = isOver
            ? chest.GetCollectText("AccumulativeChestNotificator.Collect")
            : Utilities.MakeTime((int)Math.Ceiling(chest.secondsLeft));
        // The alert calls for a tap only when the time is over, and not for a chest without a time
        // limit.
        _iconIndicator.opacity = isOver && chest.timer != WarriorChestTimer.Unlimited ? 1 : 0;
    }

    protected override bool WhenRoutineFailed(Exception error) => RemoteError.WarnIfUnreadable(error);

    private void Open()
    {
        var popup = Popup.Spawn(Popup.Prototype<AccumulativeChestOfferPopup>());
        // Can't be null here: Ask lets the button take taps only after it has stored a chest, and
        // turns them off in the same step that clears it.
        popup.chest = chest!;
        popup.action = Refresh;
    }
}
