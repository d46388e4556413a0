namespace Hexbanner;

/// <summary>The health of a stack's top creature, on its plate.</summary>
public sealed class CreatureHealthBar : Component
{
    /// <summary>Cut off where the health ends.</summary>
    public QvCroppedSprite top;

    /// <summary>What lies below it.</summary>
    public QvCroppedSprite bottom;

    public QvOpacityController? opacity;

    private float _value;
    private bool _isStarted;

    /// <summary>From 0 to 1.</summary>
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
