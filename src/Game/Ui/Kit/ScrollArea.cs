namespace Hexbanner;

/// <summary>
/// A scrolling view of content that is higher than the view. It is scrolled by dragging, which releases buttons below the finger,
/// with the mouse wheel, or by its indicator. Content outside the view is neither visible nor clickable.
/// </summary>
public partial class ScrollArea : Component
{
    /// <summary>The minimum length of the scroll indicator.</summary>
    private const float ShortestMark = 40;

    /// <summary>The distance that a touch must move on a button before it scrolls.</summary>
    private const float DragStart = 12;

    /// <summary>The share of the speed that remains one second after the touch has ended.</summary>
    private const float Glide = 0.05f;

    /// <summary>The least distance for one notch of the mouse wheel. High lists move by a share of their height.</summary>
    private const float Notch = 100, NotchShare = 0.4f;
    private const float WheelSpeed = 14;

    public Transform content;
    public float height;

    private QvTouchInfo? touch;
    private bool isDragging;
    private float lastY;
    private float speed;
    private float turned;

    /// <summary>The height of the content.</summary>
    public float length { get; set; }

    /// <summary>The current scroll position, from 0.</summary>
    public float offset
    {
        get => content.localPosition.Y - height / 2;
        set => content.localPosition = content.localPosition with
        {
            Y = height / 2 + Math.Clamp(value, 0, Math.Max(0, length - height)),
        };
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
        FollowMark();
    }

    protected override void WhenDisabled()
    {
        LetGo();
        LetMarkGo();
    }

    private QvInputLayer layer => TouchLayerArea.FindLayer(this)!.Layer;

    private void FollowWheel()
    {
        if (Input.wheel != 0 && layer.Hover is not null)
        {
            turned = turned - Input.wheel * Math.Max(Notch, NotchShare * height);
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
