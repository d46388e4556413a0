/*
 * Exposes the configured event name whenever asked, or null when it is empty.
 */
namespace Hexbanner;

/// <summary>Fires an event immediately.</summary>
public sealed class SignalAnimation : AnimationBase
{
    public string signalEvent = "";

    public override string? currentEvent => signalEvent != "" ? signalEvent : null;
}
