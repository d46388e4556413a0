namespace Hexbanner;

public enum QvTouchState { Began, Moved, Stationary, Ended, Canceled }

/// <summary>One holder's view of a touch. Others may hold it too, until one of them owns or cancels it.</summary>
public class QvTouchInfo
{
    public Vector2 ScreenPosition => throw new NotImplementedException();
    public Vector2 ScreenOrigin => throw new NotImplementedException();

    /// <summary>In the world of the camera that shows the layer.</summary>
    public Vector2 Position => throw new NotImplementedException();

    /// <summary>Canceled also while another holder owns the touch.</summary>
    public QvTouchState State => throw new NotImplementedException();

    public bool IsExclusive => throw new NotImplementedException();
    public bool IsRetainedExclusive => throw new NotImplementedException();

    /// <summary>A holder of one's own, or null when somebody owns the touch.</summary>
    public QvTouchInfo? Retain() => throw new NotImplementedException();

    public QvTouchInfo? RetainExclusive() => throw new NotImplementedException();
    public bool UpgradeToExclusive() => throw new NotImplementedException();
    public void Release() => throw new NotImplementedException();

    /// <summary>Every holder reads Canceled from now on.</summary>
    public void Cancel() => throw new NotImplementedException();
}
