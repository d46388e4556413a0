/*
 * Fades the cancel button in or out and shifts the indicator and the message along with it.
 * Setting isCancellable enables the button at once; the look follows directly while the popup is
 * still hidden, or through a coroutine once it is appearing or visible. One number from 0 to 1
 * drives both opacity and positions.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The button that cancels waiting. The loading indicator and the message move to make room for it.</summary>
public partial class LoadingPopup
{
    /// <summary>The change of the button's opacity per second.</summary>
    private const float CancelFadeSpeed = 2;

    public QvButtonBase _cancelButton;
    public QvOpacityController _cancelButtonOpacity;
    private bool _isCancellable;
    private Routine? _cancelTransformRoutine;

    /// <summary>Called when the button is tapped; the handler closes the popup.</summary>
    public Action<LoadingPopup>? onCancel;

    public bool isCancellable
    {
        get => _isCancellable;
        set
        {
            if (_isCancellable == value)
                return;
            _isCancellable = value;
            _cancelButton.Tap ??= OnCancelTap;
            _cancelButton.IsEnabled = value;
            RefreshCancelable();
        }
    }

    /// <summary>
    /// Taps count only while the popup is fully shown, with no result set and no close pending.
    /// </summary>
    private void OnCancelTap(QvButtonBase button)
    {
        if (_state is State.Showing or State.Idle && !_finish && !_close)
            onCancel?.Invoke(this);
    }

    private void RefreshCancelable()
    {
        // Nobody sees the popup yet, so the layout can jump to its end. Otherwise a running
        // coroutine is left alone, as it reads _isCancellable in each step and turns round by
        // itself.
        if (_state is State.None or State.Waiting)
            SetCancelable(_isCancellable ? 1 : 0);
        else if (_cancelTransformRoutine is not { isDone: false })
            _cancelTransformRoutine = StartCoroutine(ChangeCancelable());
    }

    private IEnumerator ChangeCancelable()
    {
        while (_cancelButtonOpacity.opacity is var shown && (_isCancellable ? shown < 1 : shown > 0))
        {
            // A full fade takes half a second: a frame of 0.1 s changes the opacity by 0.2.
            // Clamping makes it land exactly on 0 or 1, which ends the loop.
            SetCancelable(Math.Clamp(shown + (_isCancellable ? CancelFadeSpeed : -CancelFadeSpeed) * Time.delta, 0, 1));
            yield return null;
        }
    }

    private void SetCancelable(float shown)
    {
        // From 0 to 1 the message rises from -79 to -13 and the roller from 24 to 67. The values
        // for 0 repeat the template's positions.
        MoveTo(_messageLabel.transform, -79 + 66 * shown);
        MoveTo(_roller, 24 + 43 * shown);
        _cancelButtonOpacity.opacity = shown;
    }

    private static void MoveTo(Transform part, float y) => part.localPosition = part.localPosition with { Y = y };
}
