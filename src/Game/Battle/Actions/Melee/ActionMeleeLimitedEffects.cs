namespace Hexbanner;

/// <summary>One effect whose luck is kept within limits: never too often in a row, never too long without.</summary>
public sealed class ActionMeleeLimitedEffects : ActionMelee
{
    public ActionEffect limitedEffect;
    public int limitedSuccessPercent;
    public int limitedSuccessCount;
    public int limitedFailsCount;
}
