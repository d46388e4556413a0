namespace Hexbanner;

/// <summary>A node that finds the visuals of its object tree by itself when it starts.</summary>
public class AutoOpacityController : QvOpacityController, INestedOpacityController
{
    public bool onlyChildren;

    /// <summary>Searches in the first frame instead of at once, for trees that fill themselves when they start.</summary>
    public bool scanOnUpdate;

    public bool DoesControlSiblings() => !onlyChildren;

    /// <summary>Registers what has been added below since the last search.</summary>
    public void Scan() => throw new NotImplementedException();
}
