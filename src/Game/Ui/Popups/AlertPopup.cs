namespace Hexbanner;

/// <summary>Tells something, with one button.</summary>
public partial class AlertPopup : Popup
{
    public QvButtonBase okButton;
    public QvTextMesh _messageLabel;
    public QvSprite back;
    public MessageWindow window;
    public string message = "";

    /// <summary>In characters.</summary>
    public int wrapLength = 35;

    /// <summary>The button does what its creator wants, in place of closing.</summary>
    public bool customButtonAction;

    public Action<AlertPopup>? onClose;

    public static AlertPopup Create(string message)
    {
        var popup = Spawn(Prototype<AlertPopup>());
        popup.message = message;
        return popup;
    }

    /// <summary>Opens it at a fixed depth.</summary>
    public static AlertPopup Create(float z, string message)
    {
        var popup = SpawnAt(z, Prototype<AlertPopup>());
        popup.message = message;
        return popup;
    }

    /// <summary>Makes the window larger for a long text; one that still doesn't fit makes it higher by itself.</summary>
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
