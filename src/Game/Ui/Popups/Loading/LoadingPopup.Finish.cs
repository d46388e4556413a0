/*
 * Turns the waiting popup into one that reports a result. Notify stores the result and sets
 * _finish, which makes Close do nothing, and the state decides how the view changes. Finish does
 * the cross-fade and finally arms the button, whose tap leads to Dismiss.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The result view, which replaces the loading indicator.</summary>
public partial class LoadingPopup
{
    private const int FinishWrap = 20;
    private const float CrossFadeSeconds = 0.5f;

    public QvSprite _finishImage;
    public QvTextMesh _finishLabel;
    public QvButtonBase _finishButton;
    public QvOpacityController _finishOpacity;
    private bool _finish;

    /// <summary>Shows a message with the icon "tick", "clock" or "error" until the player closes the popup.</summary>
    public void Notify(string? message, string icon)
    {
        // The first result wins, and a popup that is already closing takes none.
        if (_close || _finish || _state == State.Disappearing)
            return;
        _finish = true;
        _finishLabel.text = QvText.WrapEvenly(message ?? "", FinishWrap);
        _finishImage.Play(icon);
        switch (_state)
        {
            // Already visible, so the minimum display time is cut short and the cross-fade starts.
            // While Appearing, no case applies: Finish then runs after the minimum display time.
            case State.Showing or State.Idle:
                StopCoroutine(_currentRoutine);
                Run(Finish());
                break;
            // Still hidden, so the views are swapped without a fade. _finish also ends the
            // waiting, and the popup appears with its result.
            case State.None or State.Waiting:
                _finishOpacity.opacity = 1;
                _messageOpacity.opacity = 0;
                break;
        }
    }

    /// <summary>Closes the popup even while it shows a result.</summary>
    public void Dismiss()
    {
        // Must be cleared first, or Close would ignore the call.
        _finish = false;
        Close();
    }

    private IEnumerator Finish()
    {
        _state = State.Finishing;
        var (finish, waiting) = (_finishOpacity.opacity, _messageOpacity.opacity);
        // Only the missing part is faded: 0.5 s from opacity 0, and none from 1, where the loop is
        // skipped and nothing is divided by zero.
        var duration = (1 - finish) * CrossFadeSeconds;
        for (var t = 0f; t < duration; t += Time.delta)
        {
            var part = t / duration;
            _finishOpacity.opacity = finish + (1 - finish) * part;
            _messageOpacity.opacity = waiting * (1 - part);
            yield return null;
        }
        _finishOpacity.opacity = 1;
        _messageOpacity.opacity = 0;
        // Until this point the button has no handler.
        _finishButton.Tap = _ => Dismiss();
    }
}
