using System.Collections;

namespace Hexbanner;

/// <summary>A text to read, such as a signpost. Afterwards the next nodes are enabled.</summary>
public sealed class MessageEvent : NodeEvent
{
    public string text = "";

    /// <summary>The map script routine that runs afterwards.</summary>
    public string onComplete = "";

    public bool stayEnabled;
    public Node?[] enableNodes = [];
    public NodeEvent?[] enableEvents = [];

    public override IEnumerator Fire()
    {
        yield return node.map.ShowMessage(text);
        Finish(stayEnabled, enableNodes, enableEvents);
        yield return StartScript(onComplete);
    }
}
