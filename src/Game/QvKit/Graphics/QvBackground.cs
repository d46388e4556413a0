namespace Hexbanner;

/// <summary>The point of the image that is at the object's position.</summary>
public enum QvBackgroundPivot { Center, TopLeft, TopRight, BottomLeft, BottomRight, Left, Right, Top, Bottom }

/// <summary>A large image: a whole texture on a rectangle of a given size.</summary>
public class QvBackground : BackgroundVisual, IQvOutlined
{
    private static readonly Vector2[] pivotFactors =
    [
        new(-0.5f, -0.5f), new(0, -1), new(-1, -1), new(0, 0), new(-1, 0),
        new(0, -0.5f), new(-1, -0.5f), new(-0.5f, -1), new(-0.5f, 0),
    ];

    public QvBackgroundPivot pivot;

    protected override Rect area => CalcSize();

    public void DrawOutline() => QvGizmos.DrawBox(transform.AreaInWorld(CalcSize()), Color.Hex("#20C020"));

    public Rect CalcSize()
    {
        var corner = pivotFactors[(int)pivot] * size;
        return new Rect(corner.X, corner.Y, size.X, size.Y);
    }
}

/// <summary>A part of a texture on a centred rectangle. The texture can also be set from outside, for example a photo.</summary>
public class QvBackgroundArea : BackgroundVisual
{
    /// <summary>Call <see cref="BackgroundVisual.UpdateUV"/> or set a new size after a change.</summary>
    public Rect uvArea = new(0, 0, 1, 1);

    private bool _requireUnload;

    protected override Rect area => new(-size.X / 2, -size.Y / 2, size.X, size.Y);

    protected override Rect shownUV => uvArea;

    public void SetMaterial(QvMaterial value)
    {
        if (value == _ppmaterial)
            return;
        _requireUnload = false;
        value.Retain();
        _ppmaterial?.Release();
        _ppmaterial = value;
        ShowMaterial(value.material);
        ReleaseOwnMaterial();
        if (_started && !hasQuad)
            Fit();
    }

    /// <summary>Unloads the texture as soon as it is no longer used.</summary>
    public void RequireUnload()
    {
        _requireUnload = true;
        _ppmaterial?.RequireUnload();
    }

    protected override void WhenMaterialAcquired(QvMaterial acquired)
    {
        if (_requireUnload)
            acquired.RequireUnload();
    }
}
