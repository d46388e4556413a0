namespace Hexbanner;

/// <summary>Signals an event as soon as it is played.</summary>
public sealed class SignalAnimation : AnimationBase
{
    public string signalEvent = "";

    public override string? currentEvent => signalEvent != "" ? signalEvent : null;
}
