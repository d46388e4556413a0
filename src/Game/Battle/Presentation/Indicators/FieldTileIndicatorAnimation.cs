namespace Hexbanner;

/// <summary>Shows a number or an icon above the target. It isn't stopped together with the animation.</summary>
public abstract class IndicatorAnimation<TIndicator> : AnimationBase where TIndicator : FieldTileIndicator
{
    protected TIndicator? _effectiveIndicator { get; private set; }

    public override bool isFinished => _effectiveIndicator == null;

    /// <summary>An object of the scene, or a template that is instantiated.</summary>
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

    /// <summary>Also uses the height of a dead creature.</summary>
    public bool useDeadCreatureHeight;

    protected override FieldTileIndicator shown => indicator;

    protected override float GetHeight(FieldTile tile) =>
        useDeadCreatureHeight && tile.creature == null && tile.GetTopDeadCreature() is { } body
            ? body.creature.visualHeight
            : base.GetHeight(tile);
}

/// <summary>Shows which attribute is increased or decreased, and ends when the icon is no longer visible.</summary>
public class EffectFieldTileIndicatorAnimation : IndicatorAnimation<EffectFieldTileIndicator>
{
    public EffectFieldTileIndicator effectIndicator;
    public bool down;
    public EffectFieldTileIndicatorType type;
    public float speed = 1;

    protected override EffectFieldTileIndicator shown => effectIndicator;

    protected override void Configure(EffectFieldTileIndicator indicator) => indicator.Configure(!down, type, speed);
}

/// <summary>The same, but ends as soon as there is room for the next icon.</summary>
public sealed class EffectFieldTileIndicatorAnimationFinish : EffectFieldTileIndicatorAnimation
{
    public override bool isFinished => base.isFinished || _effectiveIndicator!.isReleased;
}
