namespace Hexbanner;

public sealed partial class BattleScene
{
    public static bool IsAlly(CreatureStack me, CreatureStack other) => IsAlly(me, null, other, null);

    public static bool IsEnemy(CreatureStack me, CreatureStack other) => IsEnemy(me, null, other, null);

    /// <summary>Whether a stack or side counts another as its friend. A stack's own side replaces the given one.</summary>
    public static bool IsAlly(
        CreatureStack? me, BattlePlayerBase? myPlayer, CreatureStack? ally, BattlePlayerBase? allyPlayer) =>
        throw new NotImplementedException();

    /// <summary>Whether a stack or side counts another as its enemy: also one that belongs to nobody.</summary>
    public static bool IsEnemy(
        CreatureStack? me, BattlePlayerBase? myPlayer, CreatureStack? enemy, BattlePlayerBase? enemyPlayer) =>
        throw new NotImplementedException();
}
