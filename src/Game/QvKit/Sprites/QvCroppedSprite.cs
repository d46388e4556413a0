namespace Hexbanner;

/// <summary>How many pixels are cut off each side.</summary>
public class RectOffset
{
    public int left;
    public int right;
    public int top;
    public int bottom;
}

/// <summary>A picture with some pixels cut off its sides: bars fill by it.</summary>
public class QvCroppedSprite : VisualObject, IQvOpacityControllable
{
    public QvSpriteBundle? spriteBundle;
    public string startSprite = "";
    public int startFrame;
    public Vector2 startScale = Vector2.One;
    public float startOpacity = 1;
    public RectOffset? crop;
    public QvOpacityController? opacityController;

    public float width => throw new NotImplementedException();
    public float height => throw new NotImplementedException();

    public Vector2 scale
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public override float opacity
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public Rect GetSpriteArea() => throw new NotImplementedException();

    /// <summary>To be called after <see cref="crop"/> has changed.</summary>
    public void UpdateCrop() => throw new NotImplementedException();

    public void Preload() => throw new NotImplementedException();
    public virtual void ControllerOpacityChanged(float value) => throw new NotImplementedException();
}
