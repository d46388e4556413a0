namespace Hexbanner;

/// <summary>A node whose part of the tree an <see cref="AutoOpacityController"/> above it leaves alone.</summary>
public interface INestedOpacityController
{
    /// <summary>True when the node also controls the other visuals on its own object.</summary>
    bool DoesControlSiblings();
}

public class NestedOpacityController : QvOpacityController, INestedOpacityController
{
    public bool onlyChildren;

    public bool DoesControlSiblings() => !onlyChildren;
}
