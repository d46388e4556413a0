/*
 * Gives projectile animations a SetAnimation hook that does nothing unless overridden.
 */
namespace Hexbanner;

public abstract partial class ProjectileBase : AnimationBase
{
    public virtual void SetAnimation(string name) { }
}
