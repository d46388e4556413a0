namespace Hexbanner;

/// <summary>A countdown in a row with an icon.</summary>
public class TimerGroup : Component
{
    /// <summary>The row isn't rearranged for smaller changes of the text, so that it doesn't jitter.</summary>
    private const int KeptLength = 2;

    public QvTextMesh label;
    private QvAutoHorizontalLayout? _layout;
    private int _currentTime = int.MinValue;
    private int _currentLength = int.MinValue / 2;

    public void Set(int seconds)
    {
        seconds = (int)Utilities.TruncateTime(seconds);
        if (seconds == _currentTime)
            return;
        _currentTime = seconds;
        var text = Utilities.MakeTime(seconds);
        label.text = text;
        if (_layout == null || Math.Abs(text.Length - _currentLength) <= KeptLength)
            return;
        _currentLength = text.Length;
        _layout.Layout();
    }

    protected override void WhenCreated() => _layout = GetComponent<QvAutoHorizontalLayout>();
}
