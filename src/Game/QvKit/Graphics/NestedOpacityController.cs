namespace Hexbanner;

/// <summary>A node that an <see cref="AutoOpacityController"/> above it leaves its own part of the tree.</summary>
public interface INestedOpacityController
{
    /// <summary>True when the node also covers the other visuals on its own object.</summary>
    bool DoesControlSiblings();
}

public class NestedOpacityController : QvOpacityController, INestedOpacityController
{
    public bool onlyChildren;

    public bool DoesControlSiblings() => !onlyChildren;
}
