namespace Hexbanner;

/// <summary>May frighten the struck stack, with a chance for each creature level.</summary>
public sealed class ActionMeleeCustomFear : ActionMelee
{
    public AnimationBase? fearAnimation;
    public FieldTileIndicator? fearIndicator;

    /// <summary>The chance for creatures of level 1, 2 and so on.</summary>
    public FearProbability[]? fearProbs;
}
