namespace Hexbanner;

public enum QvInputLayerMode { CancelAll, LeaveGrabbed }

/// <summary>A place in the order in which touches are offered: what is drawn in front comes first.</summary>
public class QvInputLayer
{
    public Func<Vector2, bool>? AreaCheckDelegate;

    /// <summary>A tap where this holds cancels the layer, as the back key does.</summary>
    public Func<Vector2, bool>? CancelCheckDelegate;

    public Func<bool>? CheckBlocksInputDelegate;
    public bool IsEnabled = true;
    public bool ReceiveCancel = true;

    public IReadOnlyList<QvTouchInfo> Touches => throw new NotImplementedException();
    public Camera? camera { get; set; }
    public float ZIndex { get; set; }

    /// <summary>True in the frame in which the back key or a tap outside reached this layer.</summary>
    public bool Canceled { get; set; }
}
