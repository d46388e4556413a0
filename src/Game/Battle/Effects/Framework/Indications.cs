namespace Hexbanner;

internal static class Indications
{
    /// <summary>A bonus strengthens its stack, a penalty weakens it.</summary>
    public static CreatureStackEffectIndication BySign(float bonus) => QvUtilities.Sign(
        bonus, CreatureStackEffectIndication.Negative, CreatureStackEffectIndication.None,
        CreatureStackEffectIndication.Positive);
}
