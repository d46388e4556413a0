/*
 * Callers create the popup, set its labels and add handlers. A tap on either button goes through
 * Answer, which asks the handlers whether to close. For work that outlasts the tap, a handler can
 * set isWorking and return false; whoever ends the work then resets it or closes the popup.
 */
namespace Hexbanner;

/// <summary>
/// Asks for a text. The handlers are called for each tap, and can keep the popup open by returning false; input is disabled while
/// they are running.
/// </summary>
public partial class QuestionPopup : Popup
{
    private const int TitleWrap = 30;
    private const int ErrorWrap = 48;

    public QvTextMesh _titleLabel;
    public QvTextMesh _buttonLabel;
    public QvTextMesh _errorLabel;
    public QvSprite _workingImage;
    public QvSpriteButton _closeButton;
    public QvSpriteButton _applyButton;
    public InputField _input;
    private bool _isWorking;

    /// <summary>
    /// With several handlers, all are called, but only the result of the last one counts.
    /// </summary>
    public event Func<QuestionPopup, bool>? closeClicked;

    public event Func<QuestionPopup, bool>? applyClicked;

    public static QuestionPopup Create() => Spawn(Prototype<QuestionPopup>());

    public string inputText
    {
        get => _input.text;
        set => _input.text = value;
    }

    public bool isWorking
    {
        get => _isWorking;
        set
        {
            // Buttons, input field, label and spinner change only together with the flag.
            if (_isWorking == value)
                return;
            _isWorking = value;
            _closeButton.ShouldReceiveInput = !value;
            _applyButton.ShouldReceiveInput = !value;
            _buttonLabel.opacity = value ? 0 : 1;
            _workingImage.opacity = value ? 1 : 0;
            _input.interactable = !value;
        }
    }

    public void SetTitleLabel(string? text) => _titleLabel.text = QvText.WrapEvenly(text ?? "", TitleWrap);

    public void SetButtonLabel(string? text) => _buttonLabel.text = text ?? "";

    public void SetErrorLabel(string? text) => _errorLabel.text = QvText.WrapEvenly(text ?? "", ErrorWrap);

    /// <summary>Shows a text or localization key, with the size that the key defines for the current language.</summary>
    public void SetLocalizedTitleLabel(string key, string? text = null, int wrap = 0) =>
        _titleLabel.SetLocalizedText(key, text ?? Localization.GetMessage(key), wrap == 0 ? TitleWrap : wrap);

    /// <summary>
    /// Unlike for the title, a wrap of 0 is passed on as it is.
    /// </summary>
    public void SetLocalizedButtonLabel(string key, string? text = null, int wrap = 0) =>
        _buttonLabel.SetLocalizedText(key, text ?? Localization.GetMessage(key), wrap);

    public void SetLocalizedErrorLabel(string key) => _errorLabel.text = Localization.GetMessage(key);

    protected override void OnConfigure()
    {
        // The event is read at the time of the tap, so handlers added after this still count.
        _closeButton.Tap = _ => Answer(closeClicked);
        _applyButton.Tap = _ => Answer(applyClicked);
    }

    protected override void OnAppear() => _input.ActivateInputField();

    private void Answer(Func<QuestionPopup, bool>? clicked)
    {
        // Without a handler the popup just closes. The flags are tested first, so no handler runs
        // during work or after closing has begun.
        if (!_isWorking && !_isDone && (clicked is null || clicked(this)))
            Close();
    }
}
