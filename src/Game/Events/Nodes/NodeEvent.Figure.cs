namespace Hexbanner;

// Whom the hero meets there.
public abstract partial class NodeEvent
{
    /// <summary>The creature that stands on the node as long as the event represents it.</summary>
    public string figure = "";
}
