namespace Hexbanner;

/// <summary>Shows when the target is immune to its effect.</summary>
public sealed class ActionMeleeZombie : ActionMelee
{
    public AnimationBase? immunityAnimation;
}
