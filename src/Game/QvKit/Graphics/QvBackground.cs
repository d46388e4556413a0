namespace Hexbanner;

/// <summary>Which point of the picture lies at the object's place.</summary>
public enum QvBackgroundPivot { Center, TopLeft, TopRight, BottomLeft, BottomRight, Left, Right, Top, Bottom }

/// <summary>One large picture: a whole texture on a rectangle of a given size.</summary>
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

/// <summary>A part of a texture on a centred rectangle; the picture may also come from outside, such as a photo.</summary>
public class QvBackgroundArea : BackgroundVisual
{
    /// <summary>To be followed by <see cref="BackgroundVisual.UpdateUV"/> or a new size.</summary>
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

    /// <summary>The picture leaves the memory after its last use.</summary>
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
