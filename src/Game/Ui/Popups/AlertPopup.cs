using System.Collections;

namespace Hexbanner;

/// <summary>Shows a message with one button.</summary>
public partial class AlertPopup : Popup
{
    public QvButtonBase okButton;
    public QvTextMesh _messageLabel;
    public QvSprite back;
    public MessageWindow window;
    public string message = "";

    /// <summary>Maximum line length in characters.</summary>
    public int wrapLength = 35;

    /// <summary>The button executes the caller's action instead of closing the popup.</summary>
    public bool customButtonAction;

    public Action<AlertPopup>? onClose;

    public static AlertPopup Create(string message)
    {
        var popup = Spawn(Prototype<AlertPopup>());
        popup.message = message;
        return popup;
    }

    /// <summary>
    /// Shows a message that comes only once, such as the server's decision. If a change of the scene takes it away
    /// unread, as when a battle begins that the player was waiting for, he gets it again afterwards.
    /// </summary>
    public static AlertPopup CreateUntilRead(string message)
    {
        var popup = Create(message);
        Player.current.hostBehaviour.StartCoroutine(popup.RepeatUntilRead());
        return popup;
    }

    private IEnumerator RepeatUntilRead()
    {
        var reader = Player.current.cache.userId;
        for (var popup = this; ; popup = Create(message))
        {
            yield return Utilities.WaitForPopup(popup);
            if (popup.isFinished)
                yield break;
            yield return MetagameScreen.WaitUntilFree();
            if (Player.current.cache.userId != reader)
                yield break;
        }
    }

    /// <summary>Tells the player why a request has failed. He can only check the connection, so all other reasons share a text.</summary>
    public static AlertPopup TellFailure(RemoteError? error) => Create(Localization.GetMessage(
        error?.CheckOffline() == true ? "UnitRefill.NoConnection" : "HeroItemsEnchantPopupButton.OperationError"));

    /// <summary>Opens it with a fixed z coordinate.</summary>
    public static AlertPopup Create(float z, string message)
    {
        var popup = SpawnAt(z, Prototype<AlertPopup>());
        popup.message = message;
        return popup;
    }

    /// <summary>Enlarges the window for a long text. If the text still doesn't fit, the height grows automatically.</summary>
    public void UpdateScale(float x, float y) => window.Resize(new Vector2(x, y), keepButtons: true);

    public void UpdateOffsetOkButton(Vector2 offset) => okButton.transform.localPosition += new Vector3(offset, 0);

    protected override void OnConfigure()
    {
        _messageLabel.text = QvText.WrapEvenly(message, wrapLength);
        window.Fit();
    }

    protected override void OnOpen()
    {
        if (!customButtonAction)
            okButton.Tap = CloseHandler;
    }

    protected override void OnClose()
    {
        onClose?.Invoke(this);
        base.OnClose();
    }
}
