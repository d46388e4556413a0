namespace Hexbanner;

public enum QvBackgroundPivot { Center, TopLeft, TopRight, BottomLeft, BottomRight, Left, Right, Top, Bottom }

/// <summary>One large picture: a whole texture on a rectangle of a given size.</summary>
public class QvBackground : VisualObject, IQvOpacityControllable
{
    public Texture? texture;
    public QvTextureBundleBase? textureBundle;
    public Material? material;
    public Vector2 size;
    public QvBackgroundPivot pivot;
    public float startOpacity = 1;
    public QvOpacityController? opacityController;

    public override float opacity
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public Vector2 backgroundSize
    {
        get => size;
        set => throw new NotImplementedException();
    }

    public Rect CalcSize() => throw new NotImplementedException();
    public virtual void ControllerOpacityChanged(float value) => throw new NotImplementedException();
}

/// <summary>A part of a texture on a centred rectangle; the picture may also come from outside, such as a photo.</summary>
public class QvBackgroundArea : VisualObject, IQvOpacityControllable
{
    public Texture? texture;
    public QvTextureBundle? textureBundle;
    public Material? material;
    public Rect uvArea = new(0, 0, 1, 1);
    public Vector2 size;
    public float startOpacity = 1;
    public QvOpacityController? opacityController;

    public override float opacity
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public Vector2 backgroundSize
    {
        get => size;
        set => throw new NotImplementedException();
    }

    public void SetMaterial(QvMaterial value) => throw new NotImplementedException();
    public void RequireUnload() => throw new NotImplementedException();
    public void UpdateUV() => throw new NotImplementedException();
    public virtual void ControllerOpacityChanged(float value) => throw new NotImplementedException();
}
