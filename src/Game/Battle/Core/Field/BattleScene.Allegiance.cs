namespace Hexbanner;

// Which stacks and sides are allies. The player and the allied player form one team; every other side is on its own. Neutral
// stacks are everybody's enemies, and a berserk stack has no allies.
public sealed partial class BattleScene
{
    public static bool IsAlly(CreatureStack me, CreatureStack other) => IsAlly(me, null, other, null);

    public static bool IsEnemy(CreatureStack me, CreatureStack other) => IsEnemy(me, null, other, null);

    /// <summary>Either stack may be null; the side of a given stack overrides the side parameter.</summary>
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
