using System.Collections;

namespace Hexbanner;

/// <summary>
/// The battle AI. It collects weighted options for the acting stack and picks one at random, then turns it into one or more battle
/// decisions. Both devices of a duel must draw the same random numbers in the same order, so the order of evaluation matters.
/// </summary>
public partial class AILogicState : BattleStateBase
{
    /// <summary>A key of a stack's script data: it was scared and defends itself in its next decision.</summary>
    public const string DefendOnceKey = "defendOnce";

    private const string MemorizedTargetKey = "memorizedTarget";

    public static readonly AILogicState instance = new();

    /// <summary>Yielded by <see cref="ProcessAction"/> to request a new decision at once.</summary>
    private static readonly object marker = new();

    /// <summary>Incremented when a move was stopped early, which invalidates all plans.</summary>
    public static int reset;

    // The acting stack and its state when the decision begins.
    private CreatureStack _mover;
    private int _moverActionPoints;
    private CreatureAttributes _moverAttributes;
    private ActionBase? _defaultAction;

    private List<CreatureStack>? _enemies;
    private readonly List<PossibleTarget> _possibleTargets = [];
    private readonly List<PossibleAction> _possibleActions = [];

    /// <summary>Whether waiting is an option in this decision.</summary>
    private bool _wait;

    /// <summary>Whether a shooter may still retreat on foot; false once an ability moves it.</summary>
    private bool _decideEscape;

    /// <summary>The stack has already retreated in this turn.</summary>
    private bool _escaped;

    private IEnumerator? _logic;
    private int _currentReset;
    private IRandom? _random;

    /// <summary>The random number generator. Duels set one that is synchronized between the devices.</summary>
    public IRandom random
    {
        get => _random ?? DefaultRandom.instance;
        set => _random = value;
    }

    private bool isBerserk => _moverAttributes.Has(CreatureAttributes.Berserk);

    public override IEnumerator Logic(bool newCreature)
    {
        if (newCreature || _currentReset != reset)
        {
            _logic = null;
            _escaped = false;
            _currentReset = reset;
        }
        bool decideAnew;
        do
        {
            _logic ??= ProcessAction(Decide());
            var goesOn = _logic.MoveNext();
            decideAnew = goesOn && _logic.Current == marker;
            if (!goesOn || decideAnew)
                _logic = null;
        }
        while (decideAnew);
        yield break;
    }

    /// <summary>Chooses the next action of the acting stack.</summary>
    public PossibleAction Decide() => debugAI ? DecideAloud() : DecideQuietly();

    private PossibleAction DecideQuietly()
    {
        _possibleTargets.Clear();
        _possibleActions.Clear();
        _attacks.Clear();
        _decideEscape = true;
        _mover = scene.actingStack;
        if (_mover.scriptData.Remove(DefendOnceKey))
            return new PossibleAction { special = PossibleActionSpecial.Defend, priority = 1000 };
        LookAround();
        var mainTarget = DecideMainTarget();
        DecideSpecial(mainTarget);
        if (scene.currentPlayer is BattleCpuPlayer player)
            DecideSpell(player, mainTarget);
        DecideEscape(mainTarget);
        if (_moverAttributes.effectiveSpeed == 0)
            DropMoves();
        var chosen = GetRandomAction();
        _mover.scriptData.Remove(MemorizedTargetKey);
        if (chosen.memorize != null)
            _mover.scriptData[MemorizedTargetKey] = chosen.memorize;
        return chosen;
    }

    private void LookAround()
    {
        _defaultAction = _mover.creature.defaultAction;
        _moverAttributes = _mover.GetEffectiveAttributes();
        _moverActionPoints = _mover.GetActionPoints();
        _enemies ??= new(scene.aliveCreatures.Count);
        _enemies.Clear();
        foreach (var side in scene.players)
            if (IsPlayerEnemy(side))
                _enemies.AddRange(side.aliveArmy);
    }

    /// <summary>Decides between attack and defence, and returns the main target.</summary>
    private FieldTile? DecideMainTarget()
    {
        var isOffensive = IsOffensive();
        var (allies, enemies) = (0, 0);
        foreach (var stack in scene.totalCreatures)
        {
            if (stack.isDead)
                continue;
            var strength = stack.count + stack.creature.metadata.leadership;
            allies += IsAlly(stack) ? strength : 0;
            enemies += IsEnemy(stack) ? strength : 0;
        }
        _wait = !(allies * 0.8f > enemies) && !(random.value < 0.6f) && !isBerserk;
        if (isOffensive || enemies > 2 * allies || CanStrikeFromHere())
            return DecideOffensive();
        _possibleActions.Add(new() { special = PossibleActionSpecial.Defend, priority = 100 });
        return null;
    }

    /// <summary>Even a defensive stack attacks enemies that it can reach without moving.</summary>
    private bool CanStrikeFromHere() => _enemies!.Exists(enemy => GetStepsToAttack(enemy.tile) == 0);

    /// <summary>Removes all options that need a move.</summary>
    private void DropMoves()
    {
        for (var i = _possibleActions.Count - 1; i >= 0; i--)
            if (NeedsMove(_possibleActions[i]))
                _possibleActions.RemoveAt(i);
    }

    private bool NeedsMove(in PossibleAction possible)
    {
        if (possible.special == PossibleActionSpecial.Escape)
            return true;
        if (possible.moveTo != null && possible.moveTo != _mover.tile)
            return true;
        if (possible.special != PossibleActionSpecial.None || possible.target == null)
            return false;
        var action = possible.action ?? _defaultAction;
        return action == null || action.GetDistanceToAct(possible.target, out _) != 0;
    }

    /// <summary>Picks a random option by weight, by default from all options.</summary>
    private PossibleAction GetRandomAction(List<PossibleAction>? actions = null) => Pick(actions ?? _possibleActions);

    /// <summary>Picks by weight, always using exactly one random number. When all weights are 0, returns the first entry.</summary>
    private T Pick<T>(List<T> possibilities) where T : struct, IWeighted
    {
        var sum = 0L;
        foreach (var possibility in possibilities)
            sum += possibility.weight;
        var drawn = random.Range(0, (int)Math.Min(sum, int.MaxValue));
        foreach (var possibility in possibilities)
        {
            if (possibility.weight > drawn)
                return possibility;
            drawn -= possibility.weight;
        }
        return possibilities.Count > 0 ? possibilities[0] : default;
    }

    /// <summary>Waits, or defends when the stack has already waited.</summary>
    private void Skip() =>
        scene.SetDecision(scene.actingStack.isWaiting ? BattleDecision.Defend : BattleDecision.Wait);

    private bool IsAlly(CreatureStack stack) => BattleScene.IsAlly(_mover, stack);
    private bool IsEnemy(CreatureStack stack) => BattleScene.IsEnemy(_mover, stack);
    private bool IsPlayerEnemy(BattlePlayerBase player) => BattleScene.IsEnemy(_mover, null, null, player);
}
