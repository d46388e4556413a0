namespace Hexbanner;

// Whom the hero meets there.
public abstract partial class NodeEvent
{
    /// <summary>The creature that stands on the node as long as the event represents it.</summary>
    public string figure = "";

    /// <summary>A person of the story who leads the creatures: stands there instead, and beside the field in the battle.</summary>
    public string leader = "";
}
