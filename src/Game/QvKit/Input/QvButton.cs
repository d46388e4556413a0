/*
 * Polls the touch captured earlier, then looks for a new one and fires last, so tap handlers run
 * after the touch bookkeeping.
 */
namespace Hexbanner;

/// <summary>An invisible area that can be tapped.</summary>
public class QvButton : QvButtonBase
{
    /// <summary>Captures the touch exclusively as soon as it begins.</summary>
    public bool exclusiveTouch;

    public QvOpacityController? opacityController;

    protected override QvOpacityController? opacityNode => opacityController;

    protected override void EachFrame()
    {
        fireAction = false;
        if (!isActive)
        {
            ReleaseTouch();
            return;
        }
        // A cancelled layer needs no touch; with a tap in the same frame it still fires once.
        var fire = isCancelled;
        switch (currentTouch?.State)
        {
            case QvTouchState.Ended:
                if (isTouchInside)
                {
                    currentTouch.Cancel();
                    fire = true;
                }
                ReleaseTouch();
                break;
            case QvTouchState.Canceled:
                ReleaseTouch();
                break;
        }
        // Also reached after a release, so a touch begun this frame isn't missed.
        if (currentTouch is null)
            FindTouch(exclusiveTouch);
        if (fire)
            Fire();
    }
}
