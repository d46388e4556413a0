namespace Hexbanner;

/// <summary>Counts the number on a stack's plate down or up.</summary>
public partial class CreatureCountAnimation : AnimationBase
{
    public void Configure(CreatureStack stack, int from, int to) { }
}
