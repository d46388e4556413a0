/*
 * Stores an integer direction vector that other code can set and read.
 */
namespace Hexbanner;

public partial class ProjectileDirectionAnimation : AnimationBase
{
    public IntVector2 projectileDirection;
}
