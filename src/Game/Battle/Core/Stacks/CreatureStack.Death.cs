namespace Hexbanner;

public sealed partial class CreatureStack
{
    public void Die(
        AnimationSequence? animationSequence, ActionBase? killerAction, CreatureStack? killer,
        BattlePlayerBase? killerPlayer, ActionDamageFlags flags) => throw new NotImplementedException();

    /// <summary>Back to life on its own tile. False when the stack lives or its tile is taken.</summary>
    public bool Resurrect(int newCount) => throw new NotImplementedException();
}
