/*
 * Shows a text with an icon and a main button whose caption and action come from the message. The
 * msg fields have to be set before OnConfigure, which copies them into the widgets once.
 */
namespace Hexbanner;

/// <summary>A message from the server, whose button can open a link.</summary>
public partial class InformingPopup : Popup
{
    private const int TextWrap = 30;
    private const float IconSize = 96;

    public QvSpriteButton _closeButton;
    public QvSpriteButton _okButton;
    public QvTextMesh _okButtonLabel;
    public QvTextMesh _label;
    public QvSprite _sprite;
    public MessageWindow window;

    public string msgText = "";
    public string msgBtn = "";

    /// <summary>Without a link the button closes the popup.</summary>
    public string msgLink = "";

    public string msgIcon = "";

    protected override void OnConfigure()
    {
        _label.text = QvText.WrapEvenly(msgText, TextWrap);
        // Has to follow the text, whose size the window adapts to.
        window.Fit();
        _sprite.Play(msgIcon);
        // Comes after Play, so that it is the new icon that gets fitted.
        _sprite.Fit(IconSize);
        _okButtonLabel.text = msgBtn;
        _okButton.Tap = OkTap;
        _closeButton.Tap = CloseHandler;
    }

    private void OkTap(QvButtonBase button)
    {
        // Opening a link leaves the popup open; the close button still ends it.
        if (string.IsNullOrEmpty(msgLink))
            Close();
        else
            PlatformUtilities.OpenUrl(msgLink);
    }
}
