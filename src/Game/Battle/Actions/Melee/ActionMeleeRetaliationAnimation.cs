namespace Hexbanner;

/// <summary>Strikes back at an attacker from behind in its own way.</summary>
public sealed class ActionMeleeRetaliationAnimation : ActionMelee
{
    public AnimationBase? retaliationAnimation;
    public float retaliationDamageFactor = 1;
}
