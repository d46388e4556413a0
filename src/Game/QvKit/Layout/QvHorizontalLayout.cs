namespace Hexbanner;

/// <summary>Arranges the children of its object in a row, at integer positions.</summary>
public class QvHorizontalLayout : Component
{
    /// <summary>The anchor of the row: 0 begins at the object, -0.5 is centred, -1 ends at the object.</summary>
    public void Layout(float[]? gaps, float anchor)
    {
        var count = transform.childCount;
        var step = transform.lossyScale.X;
        var start = transform.position.X;
        var cursor = start;
        for (var i = 0; i < count; i++)
        {
            var child = transform.GetChild(i);
            var (left, right) = EdgesOf(child);
            MoveTo(child, Snap(child.position.X + cursor - left, step));
            cursor += right - left;
            if (gaps is not null && i < gaps.Length && i < count - 1)
                cursor += step * gaps[i];
        }
        var shift = Snap((cursor - start) * anchor, step);
        for (var i = 0; i < count; i++)
            MoveTo(transform.GetChild(i), transform.GetChild(i).position.X + shift);
    }

    public void LayoutLeft(float[]? gaps) => Layout(gaps, 0);

    public void LayoutCenter(float[]? gaps) => Layout(gaps, -0.5f);

    public void LayoutRight(float[]? gaps) => Layout(gaps, -1);

    /// <summary>The current gaps between the children; null when there are none.</summary>
    public float[]? Snapshot()
    {
        var count = transform.childCount;
        if (count < 2)
            return null;
        var gaps = new float[count - 1];
        for (var i = 1; i < count; i++)
            gaps[i - 1] = EdgesOf(transform.GetChild(i)).left - EdgesOf(transform.GetChild(i - 1)).right;
        return gaps;
    }

    private static void MoveTo(Transform child, float x) => child.position = child.position with { X = x };

    private static float Snap(float x, float step) =>
        MathF.Abs(step) > float.Epsilon ? step * MathF.Round(x / step) : x;

    private static (float left, float right) EdgesOf(Transform child)
    {
        if (child.gameObject.GetComponent<QvSprite>() is { } sprite)
        {
            var area = sprite.GetSpriteArea();
            var middle = child.position.X + area.center.X;
            var half = area.width * child.lossyScale.X / 2;
            return (middle - half, middle + half);
        }
        if (child.gameObject.GetComponent<Renderer>() is not { } renderer)
            throw new InvalidOperationException($"\"{child.gameObject.path}\" has no width: it needs a sprite or a text.");
        return (renderer.bounds.min.X, renderer.bounds.max.X);
    }
}

/// <summary>Updates the row after texts or sprites have changed, with the gaps defined by the template.</summary>
public class QvAutoHorizontalLayout : QvHorizontalLayout
{
    /// <summary>Right is treated like left.</summary>
    public TextAlignment alignment = TextAlignment.Center;

    public float[]? snapshot { get; set; }

    /// <summary>Call this after the children have changed.</summary>
    public void Layout(float[]? gaps = null) =>
        Layout(gaps ?? snapshot, alignment == TextAlignment.Center ? -0.5f : 0);

    protected override void WhenCreated() => snapshot = Snapshot();

    /// <summary>Runs in the first frame, and whenever the object is activated.</summary>
    protected override void LateInFrame()
    {
        Layout();
        enabled = false;
    }
}
