namespace Hexbanner;

/// <summary>Heads strike all six neighbours, those beside the target with less damage.</summary>
public sealed class ActionMeleeHydra : ActionMelee
{
    public float damageFactor = 0.7f;
}
