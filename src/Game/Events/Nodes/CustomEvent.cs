/*
 * Waits for the onFire routine, then leaves the node if cancelled, or else finishes through
 * Settle.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>An event that only runs a map script routine.</summary>
public sealed class CustomEvent : NodeEvent
{
    public string onFire = "";
    public bool stayEnabled;
    public Node?[] enableNodes = [];
    public NodeEvent?[] enableEvents = [];

    public override IEnumerator Fire()
    {
        yield return StartScript(onFire);
        if (isCancelled)
        {
            LeaveNode();
            yield break;
        }
        Settle();
    }

    /// <summary>
    /// Doesn't run onFire, so a direct call applies only the finishing step.
    /// </summary>
    public override void Settle() => Finish(stayEnabled, enableNodes, enableEvents);
}
