/*
 * Turns touches and typed characters into focus, text and events. EachFrame drives it: it follows
 * changes of isEnabled, completes a pending tap, looks for a new touch and, with focus, reads the
 * keys. Focus is kept in _isFocused, while state is what listeners see; ChangeState is the one
 * place that sets it and fires onStateChanged. A touch held in _currentTouch is retained over
 * several frames and has to be given back through ReleaseTouch.
 */
using System.Text;

namespace Hexbanner;

public enum TextInputState { Normal, Focused, Disabled }

/// <summary>
/// A single-line text field: a tap focuses it, Enter or a tap elsewhere removes the focus. The text is shown by the <see
/// cref="TextInputControl"/> on the same object.
/// </summary>
public class TextInput : Component, IQvOpacityControllable
{
    /// <summary>In local units.</summary>
    public Rect touchArea;

    public bool isEnabled = true;
    public bool shouldReceiveInput = true;
    /// <summary>
    /// Has to be set before the start or the first SetFocused, because EnsureStarted registers with
    /// it just once.
    /// </summary>
    public QvOpacityController? opacityController;

    public readonly Event<TextInput> onStateChanged = new();

    /// <summary>Fired at most once per frame, when the text was changed by typing.</summary>
    public readonly Event<TextInput> onTextChanged = new();

    /// <summary>Fired with true after Enter, with false after a tap elsewhere.</summary>
    public readonly Event<TextInput, bool> onDone = new();

    private bool _started;
    /// <summary>
    /// The last value of isEnabled that was handled. The public one is a plain field, so EachFrame
    /// finds changes by comparing the two.
    /// </summary>
    private bool _isEnabled;
    private bool _parentEnabled = true;
    private bool _isFocused;
    private QvTouchInfo? _currentTouch;
    private QvInputLayer? _touchLayer;

    /// <summary>
    /// Changing the builder directly fires no event; onTextChanged comes from ReadKeys.
    /// </summary>
    public StringBuilder text { get; } = new();

    public TextInputState state { get; private set; }

    public QvInputLayer touchLayer
    {
        get => _touchLayer ??= TouchAreas.FindTouchLayer(this);
        set => _touchLayer = value;
    }

    public void SetFocused(bool focused)
    {
        // Without this, a focus set before the start would be overwritten when EnsureStarted later
        // sets the state to Normal.
        EnsureStarted();
        if (_isFocused == focused)
            return;
        _isFocused = focused;
        ReleaseTouch();
        ChangeState(!isEnabled ? TextInputState.Disabled : focused ? TextInputState.Focused : TextInputState.Normal);
    }

    public virtual void ControllerOpacityChanged(float value) => _parentEnabled = value > 0;

    protected override void WhenStarted() => EnsureStarted();

    protected override void WhenDisabled() => ReleaseTouch();

    protected override void WhenDestroyed()
    {
        if (opacityController != null)
            opacityController.Unregister(this);
    }

    protected override void EachFrame()
    {
        // Dropping the touch before CompleteTap keeps a tap that began earlier from still focusing
        // the field.
        if (!isEnabled || !_parentEnabled || !shouldReceiveInput)
            ReleaseTouch();
        if (_isEnabled != isEnabled)
        {
            _isEnabled = isEnabled;
            ChangeState(isEnabled ? TextInputState.Normal : TextInputState.Disabled);
        }
        if (!isEnabled)
            return;
        // Runs before the search, since it frees _currentTouch for a touch that begins in the same
        // frame.
        var isTapped = CompleteTap();
        if (_currentTouch is null)
            LookForTouches();
        if (isTapped)
            SetFocused(true);
        if (_isFocused)
            ReadKeys();
    }

    private void EnsureStarted()
    {
        if (_started)
            return;
        _started = true;
        if (opacityController != null)
            opacityController.Register(this);
        _isEnabled = isEnabled;
        ChangeState(isEnabled ? TextInputState.Normal : TextInputState.Disabled);
    }

    /// <summary>
    /// State changes always pass through Normal, so that each appearance is reverted before another one is applied.
    /// </summary>
    private void ChangeState(TextInputState next)
    {
        if (next == state)
            return;
        // Going from Focused to Disabled fires twice, with Normal and then Disabled; going from
        // Normal to Focused fires once.
        if (state != TextInputState.Normal && next != TextInputState.Normal)
        {
            state = TextInputState.Normal;
            onStateChanged.Fire(this);
        }
        state = next;
        onStateChanged.Fire(this);
    }

    private bool IsInside(QvTouchInfo touch) => transform.AreaInWorld(touchArea).Contains(touch.Position);

    private bool CompleteTap()
    {
        // Also returns here without a touch, because null matches neither state. A cancelled touch
        // gets past this, but is released without counting as a tap.
        if (_currentTouch?.State is not (QvTouchState.Ended or QvTouchState.Canceled))
            return false;
        var isTapped = _currentTouch.State == QvTouchState.Ended && IsInside(_currentTouch);
        if (isTapped)
            _currentTouch.Cancel();
        ReleaseTouch();
        return isTapped;
    }

    private void LookForTouches()
    {
        var touches = touchLayer.Touches;
        for (var i = touches.Count - 1; i >= 0; i--)
        {
            // Without focus, a new touch counts if it is inside, to start a tap; with focus, if it
            // is outside, to end the input. A touch inside a focused field is skipped.
            if (touches[i].State != QvTouchState.Began || IsInside(touches[i]) == _isFocused)
                continue;
            if (_isFocused)
                Finish(false);
            else if (_parentEnabled && shouldReceiveInput)
                _currentTouch = touches[i].Retain();
            return;
        }
    }

    /// <summary>
    /// Applies the characters in order, up to the first line break; those after it are dropped.
    /// Typing "ab", backspace and Enter after "x" gives "xa", with one onTextChanged and then
    /// onDone with true. A backspace in an empty field doesn't count as a change.
    /// </summary>
    private void ReadKeys()
    {
        var isChanged = false;
        var isDone = false;
        foreach (var character in Input.typedText)
        {
            isDone = character is '\n' or '\r';
            if (isDone)
                break;
            if (character != '\b')
                text.Append(character);
            else if (text.Length > 0)
                text.Length--;
            else
                continue;
            isChanged = true;
        }
        // Comes before Finish, so that TextInputControl has cut the text to its maximum length
        // when onDone fires.
        if (isChanged)
            onTextChanged.Fire(this);
        if (isDone)
            Finish(true);
    }

    private void Finish(bool byEnter)
    {
        // Listeners of onDone find the focus flag cleared, but state still has its old value until
        // ChangeState below.
        _isFocused = false;
        onDone.Fire(this, byEnter);
        ChangeState(TextInputState.Normal);
    }

    /// <summary>
    /// Does nothing without a touch. Clearing the field prevents a second release of the same one.
    /// </summary>
    private void ReleaseTouch()
    {
        _currentTouch?.Release();
        _currentTouch = null;
    }
}
