namespace Hexbanner;

/// <summary>Helps animals more.</summary>
public sealed class ActionHealWithAnimalGain : ActionHeal
{
    public float gainPercent = 0.5f;
}
