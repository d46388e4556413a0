namespace Hexbanner;

/// <summary>Puts a number or mark above the target. It lives on by itself.</summary>
public abstract class IndicatorAnimation<TIndicator> : AnimationBase where TIndicator : FieldTileIndicator
{
    protected TIndicator? _effectiveIndicator { get; private set; }

    public override bool isFinished => _effectiveIndicator == null;

    /// <summary>An object of the scene, or a template of which a copy is shown.</summary>
    protected abstract TIndicator shown { get; }

    public override void Play()
    {
        if (target == null)
            return;
        _effectiveIndicator = shown.gameObject.activeInHierarchy ? shown : Instantiate(shown);
        _effectiveIndicator.gameObject.SetActive(true);
        Configure(_effectiveIndicator);
        target.AddIndicator(_effectiveIndicator, GetHeight(target));
    }

    public override void Stop() => _effectiveIndicator = null;

    public override void ReleaseAnimationSequence(AnimationSequence sequence) => Stop();

    protected virtual void Configure(TIndicator indicator) { }

    protected virtual float GetHeight(FieldTile tile) => tile.creature != null ? tile.creature.creature.visualHeight : 0;
}

public sealed class FieldTileIndicatorAnimation : IndicatorAnimation<FieldTileIndicator>
{
    public FieldTileIndicator indicator;

    /// <summary>Above a body, too.</summary>
    public bool useDeadCreatureHeight;

    protected override FieldTileIndicator shown => indicator;

    protected override float GetHeight(FieldTile tile) =>
        useDeadCreatureHeight && tile.creature == null && tile.GetTopDeadCreature() is { } body
            ? body.creature.visualHeight
            : base.GetHeight(tile);
}

/// <summary>Tells which attribute rises or falls, and is over when that can't be seen any more.</summary>
public class EffectFieldTileIndicatorAnimation : IndicatorAnimation<EffectFieldTileIndicator>
{
    public EffectFieldTileIndicator effectIndicator;
    public bool down;
    public EffectFieldTileIndicatorType type;
    public float speed = 1;

    protected override EffectFieldTileIndicator shown => effectIndicator;

    protected override void Configure(EffectFieldTileIndicator indicator) => indicator.Configure(!down, type, speed);
}

/// <summary>The same, but others may go on as soon as there is room for the next mark.</summary>
public sealed class EffectFieldTileIndicatorAnimationFinish : EffectFieldTileIndicatorAnimation
{
    public override bool isFinished => base.isFinished || _effectiveIndicator!.isReleased;
}
