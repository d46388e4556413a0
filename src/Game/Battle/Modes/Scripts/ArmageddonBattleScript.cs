using System.Collections;

namespace Hexbanner;

/// <summary>
/// Ends live battles that take too long: from a certain round on, or when no army has losses any more, strikes hit the strongest
/// stacks with growing damage.
/// </summary>
public sealed partial class ArmageddonBattleScript : BattleSceneScript
{
    private const int StrikesOfDuel = 2;

    public ActionDamageType _damageType;
    public int _damageBaseValue;
    public int _damagePerLevelValue;
    public ActionDamageFlags _damageFlags;
    public Spell _armageddonSpell;

    /// <summary>Announces the first strike, then removes itself.</summary>
    public GameObject? _prerollPrototype;

    private bool _isActivated;
    private int _turnsLeft;
    private int? _totalHp;
    private int _roundsWithoutDecrease;
    private bool _prerollShown;
    private int _timesFired;

    public int roundsBeforeCheck { get; set; } = 25;
    public int roundsWithoutDecrease { get; set; } = 2;
    public int roundsBeforeForced { get; set; } = 100;

    /// <summary>Rounds between two volleys.</summary>
    public int period { get; set; } = 5;

    public int level { get; set; }
    public int levelIncrement { get; set; }

    /// <summary>After every so many volleys, the level rises before each strike of the next one.</summary>
    public int levelIncrementRounds { get; set; }

    /// <summary>True once the strikes have begun. From then on turns are shorter.</summary>
    public bool isActivated
    {
        get => _isActivated;
        set
        {
            _isActivated = value;
            if (scene.battleSceneTimer != null)
                scene.battleSceneTimer.armageddonMode = value;
        }
    }

    private static BattleScene scene => BattleScene.current;

    private static IEnumerable<BattlePlayerBase> sides => scene.players.Where(side => side.side != PlayerSide.Neutral);

    /// <summary>A copy of the army, because computing hit points applies mind control, which moves stacks to another side.</summary>
    private static CreatureStack[] CopyArmy(BattlePlayerBase side) => [.. side.aliveArmy];

    private static int CountHp(BattlePlayerBase side) => CopyArmy(side).Sum(stack => stack.totalHitPoints);

    /// <summary>The damage of a strike at the current level.</summary>
    public ActionDamage GetDamage()
    {
        var value = _damageBaseValue + _damagePerLevelValue * level;
        return new() { type = _damageType, minValue = value, maxValue = value, flags = _damageFlags };
    }

    protected override IEnumerator? OnStartRound()
    {
        if (!isActivated && MustActivate(scene.currentRound))
            isActivated = true;
        if (!isActivated || --_turnsLeft > 0)
            return null;
        _turnsLeft = period;
        return scene.configuration is TeamFightPvpBattleConfiguration or TeamPvpBattleConfiguration
            ? FireAtTeams()
            : Fire();
    }

    private bool MustActivate(int round)
    {
        if (round >= roundsBeforeForced)
            return true;
        if (round < roundsBeforeCheck)
            return false;
        if (roundsWithoutDecrease < 1)
            return true;
        var sum = sides.Sum(CountHp);
        if (_totalHp is { } lowest && sum >= lowest)
            return ++_roundsWithoutDecrease >= roundsWithoutDecrease;
        _totalHp = sum;
        _roundsWithoutDecrease = 0;
        return false;
    }

    private IEnumerator Fire()
    {
        for (var strike = 0; strike < StrikesOfDuel; strike++)
        {
            if (sides.Any(side => side.aliveArmy.Count == 0) || ChooseTarget(strike) is not { } target)
                yield break;
            yield return Strike(target);
        }
        _timesFired++;
    }

    private IEnumerator Strike(CreatureStack target)
    {
        if (!_prerollShown && _prerollPrototype != null)
        {
            var preroll = Instantiate(_prerollPrototype, new Vector3(0, 0, 5));
            preroll.SetActive(true);
            while (preroll != null)
                yield return null;
        }
        _prerollShown = true;
        if (levelIncrementRounds > 0 && _timesFired > 0 && _timesFired % levelIncrementRounds == 0)
            level += levelIncrement;
        scene.BeginAction();
        yield return null;
        _armageddonSpell.UpdateState();
        yield return _armageddonSpell.Logic(target.tile);
        scene.RestoreSpeed();
    }
}
