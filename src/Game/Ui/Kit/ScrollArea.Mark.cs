namespace Hexbanner;

// The scroll indicator can be dragged like a scroll bar, and a click above or below it scrolls there.
public partial class ScrollArea
{
    /// <summary>The width of the area that reacts to the mouse, larger than the indicator.</summary>
    private const float MarkWidth = 24;

    private QvSprite? mark;
    private QvTouchInfo? markTouch;

    /// <summary>The distance from the middle of the indicator to the point at which it is held.</summary>
    private float grip;

    /// <summary>The height of the content that is outside the view.</summary>
    private float hidden => length - height;

    private float markSize => Math.Max(ShortestMark, height * height / length);

    /// <summary>Uses a sprite beside the area as scroll indicator. It is hidden when the whole content is visible.</summary>
    public void ShowPosition(QvSprite mark)
    {
        this.mark = mark;
        mark.opacity = hidden > 1 ? 1 : 0;
        if (hidden <= 1)
            return;
        Kit.Stretch(mark, Kit.SizeOf(mark).X, markSize);
        mark.transform.localPosition = mark.transform.localPosition with { Y = (height - markSize) * (0.5f - offset / hidden) };
    }

    private void FollowMark()
    {
        if (mark == null)
            return;
        if (markTouch is null)
            HoldMark(mark);
        if (markTouch is null)
            return;
        if (markTouch.State is QvTouchState.Ended or QvTouchState.Canceled || hidden <= 1)
        {
            LetMarkGo();
            return;
        }
        speed = turned = 0;
        offset = hidden * (0.5f - (HeightOf(markTouch, mark) - grip) / (height - markSize));
    }

    private void HoldMark(QvSprite mark)
    {
        var touches = TouchAreas.FindTouchLayer(mark).Touches;
        if (hidden <= 1 || touches.Count == 0)
            return;
        var place = mark.transform.localPosition;
        var area = mark.transform.parent!.AreaInWorld(new Rect(place.X - MarkWidth / 2, -height / 2, MarkWidth, height)).Upright();
        foreach (var touch in touches)
            if (touch.State == QvTouchState.Began && area.Contains(touch.Position))
                markTouch = touch.RetainExclusive();
        if (markTouch is null)
            return;
        var held = HeightOf(markTouch, mark) - place.Y;
        grip = Math.Abs(held) <= markSize / 2 ? held : 0;
    }

    /// <summary>The position of a touch in the coordinates of the indicator.</summary>
    private static float HeightOf(QvTouchInfo touch, QvSprite mark) =>
        (touch.Position.Y - mark.transform.parent!.position.Y) / mark.transform.parent.lossyScale.Y;

    private void LetMarkGo()
    {
        markTouch?.Release();
        markTouch = null;
    }
}
