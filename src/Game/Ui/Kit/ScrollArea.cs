namespace Hexbanner;

/// <summary>
/// A window on a content that is higher than itself. The finger moves it; once it does, buttons below the finger let
/// go. So does the wheel of the mouse. Nothing can be seen or touched outside of the window.
/// </summary>
public class ScrollArea : Component
{
    /// <summary>Of the mark that shows the position.</summary>
    private const float ShortestMark = 40;

    /// <summary>So far a finger may move on a button before it scrolls.</summary>
    private const float DragStart = 12;

    /// <summary>What is left of the speed after a second without a finger.</summary>
    private const float Glide = 0.05f;

    /// <summary>So far a notch of the wheel moves the content, quickly at first.</summary>
    private const float Notch = 100;
    private const float WheelSpeed = 14;

    public Transform content;
    public float height;

    private QvTouchInfo? touch;
    private bool isDragging;
    private float lastY;
    private float speed;
    private float turned;

    /// <summary>How high the content is, from its upper edge down.</summary>
    public float length { get; set; }

    /// <summary>How far the content has been moved up, from 0.</summary>
    public float offset
    {
        get => content.localPosition.Y - height / 2;
        set => content.localPosition = content.localPosition with
        {
            Y = height / 2 + Math.Clamp(value, 0, Math.Max(0, length - height)),
        };
    }

    /// <summary>Lets a bar beside the area show which part of the content is seen. It disappears when that is all of it.</summary>
    public void ShowPosition(QvSprite mark)
    {
        var hidden = length - height;
        mark.opacity = hidden > 1 ? 1 : 0;
        if (hidden <= 1)
            return;
        var size = Math.Max(ShortestMark, height * height / length);
        Kit.Stretch(mark, Kit.SizeOf(mark).X, size);
        mark.transform.localPosition = mark.transform.localPosition with { Y = (height - size) * (0.5f - offset / hidden) };
    }

    protected override void EachFrame()
    {
        if (touch is null)
            FindTouch();
        else
            Follow(touch);
        if (touch is null && MathF.Abs(speed) > 1)
        {
            offset += speed * Time.delta;
            speed *= MathF.Pow(Glide, Time.delta);
        }
        FollowWheel();
    }

    protected override void WhenDisabled() => LetGo();

    private QvInputLayer layer => TouchLayerArea.FindLayer(this)!.Layer;

    private void FollowWheel()
    {
        if (Input.wheel != 0 && layer.Hover is not null)
        {
            turned = turned - Input.wheel * Notch;
            speed = 0;
        }
        if (turned == 0)
            return;
        var step = MathF.Abs(turned) < 1 ? turned : turned * Math.Min(1, WheelSpeed * Time.delta);
        turned -= step;
        offset += step;
    }

    private void FindTouch()
    {
        var touches = layer.Touches;
        for (var i = touches.Count - 1; i >= 0 && touch is null; i--)
            if (touches[i].State == QvTouchState.Began)
                touch = touches[i].Retain();
        if (touch is not null)
        {
            lastY = touch.Position.Y;
            speed = 0;
            isDragging = false;
        }
    }

    private void Follow(QvTouchInfo held)
    {
        if (held.State is QvTouchState.Ended or QvTouchState.Canceled)
        {
            LetGo();
            return;
        }
        var moved = (held.Position.Y - lastY) / transform.lossyScale.Y;
        if (!isDragging && MathF.Abs(moved) > DragStart)
            isDragging = held.UpgradeToExclusive();
        if (!isDragging)
            return;
        lastY = held.Position.Y;
        offset += moved;
        speed = Time.delta > 0 ? moved / Time.delta : 0;
    }

    private void LetGo()
    {
        touch?.Release();
        touch = null;
    }
}
