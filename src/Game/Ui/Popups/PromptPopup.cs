using System.Collections;

namespace Hexbanner;

public enum PromptPopupResult { Unknown, Yes, No }

/// <summary>Asks a yes/no question. Closing it in any other way than by its buttons means No.</summary>
public partial class PromptPopup : Popup
{
    public const string YesEvent = "yes";
    public const string NoEvent = "no";

    private const int TitleWrap = 20;
    private const int MessageWrap = 35;

    public QvButtonBase _yesButton;
    public QvButtonBase _noButton;
    public QvTextMesh? _titleLabel;
    public QvTextMesh? _messageLabel;
    public MessageWindow window;

    /// <summary>The icon in place of a title.</summary>
    public QvOpacityController emblem;

    /// <summary>The factors for the width of the window and its lines.</summary>
    private float widthFactor = 1;

    private bool isWarning;

    public string title { get; set; } = "";

    public string message { get; set; } = "";

    public PromptPopupResult result { get; private set; }

    /// <summary>Called once with the answered popup.</summary>
    public Action<PromptPopup>? onResult { get; set; }

    public QvButtonBase yesButton => _yesButton;

    public QvButtonBase noButton => _noButton;

    /// <param name="startScaleX">How many times wider than normal the window is.</param>
    public static PromptPopup Create(string message, float startScaleX = 1, float startScaleY = 1)
    {
        var popup = Spawn(Prototype<PromptPopup>());
        popup.message = message;
        popup.widthFactor = startScaleX;
        popup.window.Resize(new Vector2(startScaleX, startScaleY));
        return popup;
    }

    /// <summary>Asks for confirmation and calls back only for Yes.</summary>
    public static PromptPopup Ask(string question, Action whenYes)
    {
        var popup = Create(question);
        popup.onResult = answered =>
        {
            if (answered.result == PromptPopupResult.Yes)
                whenYes();
        };
        return popup;
    }

    /// <summary>Opens it with a fixed z coordinate.</summary>
    public static PromptPopup Create(float z, string message)
    {
        var popup = SpawnAt(z, Prototype<PromptPopup>());
        popup.message = message;
        return popup;
    }

    /// <summary>Shows the Yes button in a warning colour, because something will be lost.</summary>
    public PromptPopup AsWarning()
    {
        isWarning = true;
        return this;
    }

    /// <summary>Yield it to wait until there is an answer or the popup was destroyed.</summary>
    public Routine WaitForResult() => StartCoroutine(WaitWhileUnknown());

    protected override void OnCreate()
    {
        base.OnCreate();
        // A stray tap beside the window isn't an answer: after a dialogue it would send the hero away.
        touchLayer.CancelCheckDelegate = null;
    }

    protected override void OnConfigure()
    {
        if (_titleLabel != null)
            _titleLabel.text = QvText.WrapEvenly(title, (int)(TitleWrap * widthFactor));
        emblem.opacity = title == "" ? 1 : 0;
        if (isWarning && _yesButton is QvSpriteButton yes)
            yes.ChangeSprite("button" + (int)ButtonLook.Danger);
        if (_messageLabel != null)
            _messageLabel.text = QvText.WrapEvenly(message, (int)(MessageWrap * widthFactor));
        window.Fit();
    }

    protected override void OnOpen()
    {
        result = PromptPopupResult.Unknown;
        StartCoroutine(Process());
    }

    protected override void OnClose()
    {
        if (result == PromptPopupResult.Unknown)
            result = PromptPopupResult.No;
        ReportResult();
        base.OnClose();
    }

    private IEnumerator Process()
    {
        while (!_yesButton.fireAction && !_noButton.fireAction)
            yield return null;
        (result, _currentEvent) = _yesButton.fireAction
            ? (PromptPopupResult.Yes, YesEvent)
            : (PromptPopupResult.No, NoEvent);
        ReportResult();
        yield return null;
        _currentEvent = null;
        Close();
    }

    private void ReportResult()
    {
        var report = onResult;
        onResult = null;
        report?.Invoke(this);
    }

    private IEnumerator WaitWhileUnknown()
    {
        while (result == PromptPopupResult.Unknown)
            yield return null;
    }
}
