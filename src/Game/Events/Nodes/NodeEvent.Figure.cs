namespace Hexbanner;

// The characters that stand on the node.
public abstract partial class NodeEvent
{
    /// <summary>The class name of the creature that is shown on the node while this is its current event.</summary>
    public string figure = "";

    /// <summary>The skin of a hero who leads the enemies. He is shown instead of the creature, and also in the battle.</summary>
    public string leader = "";
}
