namespace Hexbanner;

/// <summary>A passive ability that grows by one step at certain events, up to a limit.</summary>
public abstract class GrowingFeature : CreatureFeature
{
    public int maxIncreases;

    /// <summary>Played on the stack at each step.</summary>
    public AnimationBase? animation;
}

public abstract class GrowingEffect<TData>(TData data) : HighlightedFeatureEffect<TData>(data)
    where TData : GrowingFeature
{
    public int increases { get; private set; }

    /// <summary>Grows by one step; false when the limit is reached.</summary>
    protected bool Grow(AnimationSequence? sequence)
    {
        if (increases >= data.maxIncreases)
            return false;
        increases++;
        sequence.PlayOn(target, data.animation);
        return true;
    }
}
