namespace Hexbanner;

/// <summary>Time that runs down, in a row with a picture.</summary>
public class TimerGroup : Component
{
    /// <summary>Smaller changes of the text would only make the row tremble.</summary>
    private const int KeptLength = 2;

    public QvTextMesh label;
    private QvAutoHorizontalLayout? _layout;
    private int _currentTime = int.MinValue;
    private int _currentLength = int.MinValue / 2;

    public void Set(int seconds)
    {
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
