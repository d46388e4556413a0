namespace Hexbanner;

/// <summary>Moves the health of a stack's top creature from one share to another.</summary>
public partial class CreatureHitAnimation : AnimationBase
{
    public void Configure(CreatureStack stack, float from, float to, bool critical) { }
}
