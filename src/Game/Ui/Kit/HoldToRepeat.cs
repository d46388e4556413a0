namespace Hexbanner;

/// <summary>Repeats an action while the button on the same object is held down. The release then isn't a tap.</summary>
public sealed class HoldToRepeat : Component
{
    private const float Delay = 0.5f;
    private const float Interval = 0.12f;

    private QvSpriteButton button;
    private Action repeat;
    private float wait = Delay;
    private bool hasRepeated;

    /// <param name="tap">A single click.</param>
    /// <param name="repeat">Must not open anything, since the player is still holding the button.</param>
    public static void Add(QvSpriteButton button, Action tap, Action repeat)
    {
        var held = button.gameObject.AddComponent<HoldToRepeat>(it => (it.button, it.repeat) = (button, repeat));
        button.Tap = _ =>
        {
            if (!held.hasRepeated)
                tap();
        };
    }

    protected override void EachFrame()
    {
        if (button.state != QvButtonState.Pressed)
        {
            // The release is reported in the first frame without the press.
            hasRepeated &= wait != Delay;
            wait = Delay;
            return;
        }
        wait -= Time.unscaledDelta;
        if (wait > 0)
            return;
        wait = Interval;
        hasRepeated = true;
        repeat();
    }
}
