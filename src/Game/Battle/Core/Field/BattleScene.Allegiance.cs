namespace Hexbanner;

// Who is whose friend. The player and the ally are one camp; every other side stands for itself. What
// belongs to nobody is everybody's enemy, and a berserk stack knows no friends.
public sealed partial class BattleScene
{
    public static bool IsAlly(CreatureStack me, CreatureStack other) => IsAlly(me, null, other, null);

    public static bool IsEnemy(CreatureStack me, CreatureStack other) => IsEnemy(me, null, other, null);

    /// <summary>Either stack may be missing; the side of a given one replaces the given side.</summary>
    public static bool IsAlly(
        CreatureStack? me, BattlePlayerBase? myPlayer, CreatureStack? ally, BattlePlayerBase? allyPlayer)
    {
        if (me != null && me == ally)
            return true;
        if (me != null && me.GetEffectiveAttributes().Has(CreatureAttributes.Berserk))
            return false;
        return AreFriends(me != null ? me.player : myPlayer, ally != null ? ally.player : allyPlayer);
    }

    public static bool IsEnemy(
        CreatureStack? me, BattlePlayerBase? myPlayer, CreatureStack? enemy, BattlePlayerBase? enemyPlayer)
    {
        if (me != null && me == enemy)
            return false;
        if (me != null && me.GetEffectiveAttributes().Has(CreatureAttributes.Berserk))
            return true;
        return !AreFriends(me != null ? me.player : myPlayer, enemy != null ? enemy.player : enemyPlayer);
    }

    private static bool AreFriends(BattlePlayerBase? a, BattlePlayerBase? b)
    {
        if (a == null || b == null)
            return false;
        return a.side == b.side || (IsUsersCamp(a) && IsUsersCamp(b));
    }

    private static bool IsUsersCamp(BattlePlayerBase player) => player.side is PlayerSide.Player or PlayerSide.Ally;
}
