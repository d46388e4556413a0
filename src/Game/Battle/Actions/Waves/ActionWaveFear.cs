namespace Hexbanner;

/// <summary>Also frightens weak enemies.</summary>
public sealed class ActionWaveFear : ActionWave
{
    public int maxFearLevel;
    public AnimationBase? fearAnimation;
    public FieldTileIndicator? fearIndicator;
}
