/*
 * Ends a battle by a win, by giving up or by escape, and keeps what was earned in it. Win and
 * EscapeBattle hand back routines that the caller has to step through, while the other methods are
 * plain calls.
 */
using System.Collections;

namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>Ends the battle, once.</summary>
    public IEnumerator Win(BattlePlayerBase? winner, BattleWinMode mode) => throw new NotImplementedException();

    /// <summary>The acting side gives up.</summary>
    public void Exit(BattleWinMode mode) => throw new NotImplementedException();

    public IEnumerator EscapeBattle() => throw new NotImplementedException();

    public void ConfigureBattleResultDefault() => throw new NotImplementedException();

    /// <summary>Experience counts less for players near the highest level.</summary>
    public static int RecalculateBattleResultXP(int amount) => throw new NotImplementedException();

    public void AddReward(BattleReward? reward) => throw new NotImplementedException();
    public int GetRewardGold() => throw new NotImplementedException();
    /// <summary>
    /// The list itself can be null, so callers check it before they enumerate.
    /// </summary>
    public List<ItemResource>? GetRewardItemResources() => throw new NotImplementedException();
}
