using System.Collections;

namespace Hexbanner;

/// <summary>Something to read, such as a signpost. It opens the way on.</summary>
public sealed class MessageEvent : NodeEvent
{
    public string text = "";

    /// <summary>A routine of the story that follows.</summary>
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
