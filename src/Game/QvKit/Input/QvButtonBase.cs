namespace Hexbanner;

public enum QvButtonState { Unknown, Normal, Pressed, Disabled, Hover }

/// <summary>What all buttons share: a touch that begins and ends in the area is a tap.</summary>
public abstract class QvButtonBase : Component
{
    public QvAudioClipAlias? TapSound;
    public Rect TouchArea;

    /// <summary>One handler; screens assign it.</summary>
    public Action<QvButtonBase>? Tap;

    public bool SendMessageOnTap;

    /// <summary>The button also fires on the back key or a tap outside the popup.</summary>
    public bool TriggerOnCancel;

    public bool IsEnabled = true;

    /// <summary>False mutes the button without changing its look.</summary>
    public bool ShouldReceiveInput = true;

    // Free data for the handlers of taps.
    public int Index;
    public string? Tag;
    public GameObject? ObjectReference;
    public Component? ComponentReference;

    /// <summary>True in the frame in which the button fired.</summary>
    public bool fireAction { get; set; }

    public QvInputLayer TouchLayer
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public bool CheckPosition(Vector2 point) => throw new NotImplementedException();
    public void DoTap() => throw new NotImplementedException();
}
