using System.Collections;

namespace Hexbanner;

// Selects the targets: the strongest stack of each side, one side after the other.
public sealed partial class ArmageddonBattleScript
{
    private const int SidesOfTeams = 4;

    /// <summary>The side that was hit last.</summary>
    private BattlePlayerBase? _prevTarget;

    /// <summary>The indices of the sides in the scene's list, in the order in which they are hit.</summary>
    private readonly int[] _playersQueue = new int[SidesOfTeams];

    private bool _queueConfigured;

    /// <summary>The first strike hits the weaker side. Each further volley continues with the next side.</summary>
    private CreatureStack? ChooseTarget(int strike)
    {
        if (strike > 0)
            _prevTarget = ChooseOtherSide();
        else if (_timesFired == 0)
            _prevTarget = sides.MinBy(CountHp);
        return FindStrongest(_prevTarget);
    }

    private BattlePlayerBase? ChooseOtherSide()
    {
        var others = sides.Where(side => side != _prevTarget && side.aliveArmy.Count > 0).ToList();
        return others.Count switch
        {
            0 => _prevTarget,
            1 => others[0],
            _ => others[scene.random.Range(0, others.Count)],
        };
    }

    private static CreatureStack? FindStrongest(BattlePlayerBase? side) =>
        side == null ? null : CopyArmy(side).MaxBy(stack => stack.totalHitPoints);

    private IEnumerator FireAtTeams()
    {
        if (_queueConfigured)
            RotateQueue();
        else
            MakeQueue();
        foreach (var place in _playersQueue.ToArray())
        {
            if (HasTeamWon())
                yield break;
            if (FindStrongest(scene.players[place]) is { } target)
                yield return Strike(target);
        }
        _timesFired++;
    }

    private static bool HasTeamWon()
    {
        var left = sides.Where(side => side.aliveArmy.Count > 0).ToList();
        return left.Count < 2 || (left.Count == 2 && left.Count(side => side.side == PlayerSide.Enemy) != 1);
    }

    /// <summary>
    /// Orders the sides from weakest to strongest. Ties are broken by index, so that both devices get the same order.
    /// </summary>
    private void MakeQueue()
    {
        _queueConfigured = true;
        var strengths = new int[SidesOfTeams];
        for (var i = 0; i < Math.Min(SidesOfTeams, scene.players.Count); i++)
            if (scene.players[i].side != PlayerSide.Neutral)
                (_playersQueue[i], strengths[i]) = (i, CountHp(scene.players[i]));
        for (var i = 0; i < SidesOfTeams; i++)
            for (var j = i + 1; j < SidesOfTeams; j++)
                if (strengths[j] < strengths[i])
                {
                    (strengths[i], strengths[j]) = (strengths[j], strengths[i]);
                    (_playersQueue[i], _playersQueue[j]) = (_playersQueue[j], _playersQueue[i]);
                }
    }

    private void RotateQueue()
    {
        var first = _playersQueue[0];
        Array.Copy(_playersQueue, 1, _playersQueue, 0, SidesOfTeams - 1);
        _playersQueue[^1] = first;
    }
}
