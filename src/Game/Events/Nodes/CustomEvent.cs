using System.Collections;

namespace Hexbanner;

/// <summary>A routine of the story, and nothing else.</summary>
public sealed class CustomEvent : NodeEvent
{
    public string onFire = "";
    public bool stayEnabled;
    public Node?[] enableNodes = [];
    public NodeEvent?[] enableEvents = [];

    private bool _isCancelled;

    /// <summary>For the routine: the event stays as it is, and the hero goes back.</summary>
    public void Cancel() => _isCancelled = true;

    public override IEnumerator Fire()
    {
        _isCancelled = false;
        yield return StartScript(onFire);
        if (_isCancelled)
        {
            LeaveNode();
            yield break;
        }
        Settle();
    }

    public override void Settle()
    {
        if (!stayEnabled)
            isEnabled = false;
        Enable(enableNodes, enableEvents);
    }
}
