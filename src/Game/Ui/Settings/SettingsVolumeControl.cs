namespace Hexbanner;

/// <summary>A row of lights between a button for less and one for more.</summary>
public partial class SettingsVolumeControl : Component
{
    /// <summary>Told the new value.</summary>
    public Action<int>? onChanged;

    // Their Index is the step that they make.
    public QvButtonBase _leftButton;
    public QvButtonBase _rightButton;
    public QvSprite[] _indicators = [];

    /// <summary>How a light looks that is on; off, it looks as it does at its start.</summary>
    public string _indicatorOnSprite = "";

    public string _clickSoundName = "";

    private int _value;
    private int _indicatorValue;
    private bool _started;
    private QvSound? _clickSound;

    public int maxValue => _indicators.Length;

    public int value
    {
        get => _value;
        set
        {
            value = Math.Clamp(value, 0, maxValue);
            if (value == _value)
                return;
            _value = value;
            onChanged?.Invoke(value);
            Draw();
        }
    }

    protected override void WhenCreated() => _clickSound = QvSoundManager.current.RequestSound(_clickSoundName);

    protected override void WhenStarted()
    {
        _leftButton.Tap = OnClick;
        _rightButton.Tap = OnClick;
        _started = true;
        Draw();
    }

    protected override void WhenDestroyed() => QvSoundManager.current.ReleaseSound(_clickSound);

    /// <summary>The sound comes last, so that it tells how loud sounds are now.</summary>
    private void OnClick(QvButtonBase button)
    {
        value += button.Index;
        QvSoundManager.current.PlaySound(_clickSound);
    }

    private void Draw()
    {
        if (!_started)
            return;
        for (var i = Math.Min(_value, _indicatorValue); i < Math.Max(_value, _indicatorValue); i++)
            _indicators[i].Play(i < _value ? _indicatorOnSprite : _indicators[i].startSprite);
        _indicatorValue = _value;
    }
}
