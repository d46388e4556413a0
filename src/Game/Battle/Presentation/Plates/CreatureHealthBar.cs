namespace Hexbanner;

/// <summary>The health bar of a stack's top creature, on its plate.</summary>
public sealed class CreatureHealthBar : Component
{
    /// <summary>Cropped at the current health.</summary>
    public QvCroppedSprite top;

    /// <summary>The background of the bar.</summary>
    public QvCroppedSprite bottom;

    public QvOpacityController? opacity;

    private float _value;
    private bool _isStarted;

    /// <summary>The health from 0 to 1.</summary>
    public float value
    {
        get => _value;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (value == _value)
                return;
            _value = value;
            if (_isStarted)
                Show();
        }
    }

    protected override void WhenStarted()
    {
        _isStarted = true;
        Show();
    }

    private void Show()
    {
        top.crop.right = (int)MathF.Floor(top.GetSpriteArea().width * (1 - _value));
        top.UpdateCrop();
    }
}
