namespace Hexbanner;

/// <summary>A row of indicator lights between a minus and a plus button.</summary>
public partial class SettingsVolumeControl : Component
{
    private const float SilentOpacity = 0.35f;

    /// <summary>Called with the new value.</summary>
    public Action<int>? onChanged;

    // Their Index is the step by which they change the value.
    public QvButtonBase _leftButton;
    public QvButtonBase _rightButton;
    public QvSprite[] _indicators = [];

    /// <summary>One on each indicator, which sets the value up to it.</summary>
    public QvButtonBase[] _indicatorButtons = [];

    /// <summary>The icon: switches between silence and the last value.</summary>
    public QvButtonBase _muteButton;
    public QvSprite _icon;

    /// <summary>The sprite of an indicator that is on; the initial sprite is used when it is off.</summary>
    public string _indicatorOnSprite = "";

    public string _clickSoundName = "";

    private int _value;
    private int _indicatorValue;
    private int _valueBeforeMute;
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
        _muteButton.Tap = _ => Mute();
        for (var i = 0; i < _indicatorButtons.Length; i++)
        {
            var chosen = i + 1;
            _indicatorButtons[i].Tap = _ => Choose(chosen == value ? chosen - 1 : chosen);
        }
        _started = true;
        Draw();
    }

    protected override void WhenDestroyed() => QvSoundManager.current.ReleaseSound(_clickSound);

    /// <summary>Plays the sound last, so that it already has the new volume.</summary>
    private void OnClick(QvButtonBase button) => Choose(value + button.Index);

    private void Mute()
    {
        if (value > 0)
            _valueBeforeMute = value;
        Choose(value > 0 ? 0 : _valueBeforeMute > 0 ? _valueBeforeMute : maxValue);
    }

    private void Choose(int chosen)
    {
        value = chosen;
        QvSoundManager.current.PlaySound(_clickSound);
    }

    private void Draw()
    {
        if (!_started)
            return;
        for (var i = Math.Min(_value, _indicatorValue); i < Math.Max(_value, _indicatorValue); i++)
            _indicators[i].Play(i < _value ? _indicatorOnSprite : _indicators[i].startSprite);
        _indicatorValue = _value;
        _icon.opacity = _value > 0 ? 1 : SilentOpacity;
    }
}
