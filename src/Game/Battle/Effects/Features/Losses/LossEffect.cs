namespace Hexbanner;

/// <summary>The effect of a passive ability that depends on the creatures lost. It is updated at the next hit.</summary>
public abstract class LossEffect<TData>(TData data) : HighlightedFeatureEffect<TData>(data)
{
    private int lastCount = -1;

    protected abstract AnimationBase? animation { get; }

    public override void OnDamageTaken(
        CreatureStack? source, ActionBase? action, int value, bool critical, AnimationSequence? sequence)
    {
        if (lastCount == -1)
            lastCount = target.startCount;
        if (target.count == lastCount)
            return;
        lastCount = target.count;
        sequence.PlayOn(target, animation);
        target.SetAttributesDirty();
    }

    protected Fix64 LostShare(int count) => (Fix64)(target.startCount - count) / target.startCount;
}
