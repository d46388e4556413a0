namespace Hexbanner;

/// <summary>A row of indicator lights between a minus and a plus button.</summary>
public partial class SettingsVolumeControl : Component
{
    /// <summary>Called with the new value.</summary>
    public Action<int>? onChanged;

    // Their Index is the step by which they change the value.
    public QvButtonBase _leftButton;
    public QvButtonBase _rightButton;
    public QvSprite[] _indicators = [];

    /// <summary>The sprite of an indicator that is on; the initial sprite is used when it is off.</summary>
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

    /// <summary>Plays the sound last, so that it already has the new volume.</summary>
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
