namespace Hexbanner;

internal static class Indications
{
    /// <summary>A bonus is positive, a penalty negative.</summary>
    public static CreatureStackEffectIndication BySign(float bonus) => QvUtilities.Sign(
        bonus, CreatureStackEffectIndication.Negative, CreatureStackEffectIndication.None,
        CreatureStackEffectIndication.Positive);
}
