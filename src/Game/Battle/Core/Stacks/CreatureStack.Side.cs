namespace Hexbanner;

public sealed partial class CreatureStack
{
    /// <summary>The side that controls the stack, when it isn't the one on which it started.</summary>
    public BattlePlayerBase? effectivePlayer { get; private set; }

    /// <summary>Readies the stack for its side; once.</summary>
    public void Initialize(BattlePlayerBase player) => throw new NotImplementedException();

    /// <summary>Hands the stack to another side; null, or the side on which it started, takes it back.</summary>
    public void SetEffectivePlayer(BattlePlayerBase? player) => throw new NotImplementedException();

    /// <summary>Moves the picture, with the depth of its new row.</summary>
    public void SetPosition(float x, float y) => throw new NotImplementedException();
}
