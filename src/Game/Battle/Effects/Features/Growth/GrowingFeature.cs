namespace Hexbanner;

/// <summary>A passive that grows by one step with some events of the battle, up to a limit.</summary>
public abstract class GrowingFeature : CreatureFeature
{
    public int maxIncreases;

    /// <summary>Shown on the stack at each step.</summary>
    public AnimationBase? animation;
}

public abstract class GrowingEffect<TData>(TData data) : HighlightedFeatureEffect<TData>(data)
    where TData : GrowingFeature
{
    public int increases { get; private set; }

    /// <summary>Takes a step; false at the limit.</summary>
    protected bool Grow(AnimationSequence? sequence)
    {
        if (increases >= data.maxIncreases)
            return false;
        increases++;
        sequence.PlayOn(target, data.animation);
        return true;
    }
}
