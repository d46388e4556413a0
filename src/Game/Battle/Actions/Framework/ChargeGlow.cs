/*
 * Keeps an animation on the action's owner in step with the action's readiness: Animate compares
 * the two and starts or stops the animation only when they differ.
 */
namespace Hexbanner;

/// <summary>The glow on a creature while one of its abilities is ready.</summary>
internal sealed class ChargeGlow(CreatureAction action)
{
    private AnimationBase? _animation;
    private bool _isCopy;

    public void Animate(AnimationBase? chargedAnimation)
    {
        // One remaining turn counts as ready, because NewTurn takes it to 0 as the owner's turn
        // begins. Unlimited charges give -1, which passes too.
        var isReady = action.cooldownTurnsLeft <= 1 && action.GetChargesLeft() != 0;
        if (isReady && _animation == null)
            Start(chargedAnimation);
        else if (!isReady && _animation != null)
            Stop(_animation);
    }

    private void Start(AnimationBase? chargedAnimation)
    {
        _animation = AnimationBase.GetAnimation(chargedAnimation, out _isCopy);
        if (_animation == null)
            return;
        _animation.SetOwner(action.owner);
        _animation.SetTarget(action.owner != null ? action.owner.tile : null);
        _animation.Play();
    }

    private void Stop(AnimationBase running)
    {
        running.Stop();
        // An animation that isn't a copy is only stopped, not destroyed.
        if (_isCopy)
            EngineObject.Destroy(running.gameObject);
        _animation = null;
    }
}
