using System.Collections;

namespace Hexbanner;

/// <summary>
/// Decides for the computer. It lists what the stack could do, weighs each possibility and draws one; a plan then
/// makes battle decisions of it, over several of them when the stack has to walk first. Both devices of a duel draw
/// the same numbers in the same order, so the order of everything here is a rule.
/// </summary>
public partial class AILogicState : BattleStateBase
{
    /// <summary>Key of a stack's data: it was scared and only defends itself in its next decision.</summary>
    public const string DefendOnceKey = "defendOnce";

    private const string MemorizedTargetKey = "memorizedTarget";

    public static readonly AILogicState instance = new();

    /// <summary>What a plan yields to be replaced by a fresh decision at once.</summary>
    private static readonly object marker = new();

    /// <summary>Grows when a move was stopped early, which makes every plan worthless.</summary>
    public static int reset;

    // The stack that decides, as it is when the decision begins.
    private CreatureStack _mover;
    private int _moverActionPoints;
    private CreatureAttributes _moverAttributes;
    private ActionBase? _defaultAction;

    private List<CreatureStack>? _enemies;
    private readonly List<PossibleTarget> _possibleTargets = [];
    private readonly List<PossibleAction> _possibleActions = [];

    /// <summary>Waiting may be drawn in this decision.</summary>
    private bool _wait;

    /// <summary>No ability has taken the shooter to a better place yet.</summary>
    private bool _decideEscape;

    /// <summary>The stack has withdrawn in this turn.</summary>
    private bool _escaped;

    private IEnumerator? _logic;
    private int _currentReset;
    private IRandom? _random;

    /// <summary>A duel gives the computer numbers that both devices know.</summary>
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

    /// <summary>Chooses what the acting stack does next.</summary>
    public PossibleAction Decide() => debugAI ? DecideAloud() : DecideQuietly();

    private PossibleAction DecideQuietly()
    {
        _possibleTargets.Clear();
        _possibleActions.Clear();
        _attacks.Clear();
        _decideEscape = true;
        _mover = scene.currentStack!;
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

    /// <summary>Attacks when that is promising, or when there is nothing to lose.</summary>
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

    /// <summary>Who holds his ground still shoots, and strikes back at whoever stands before him.</summary>
    private bool CanStrikeFromHere() => _enemies!.Exists(enemy => GetStepsToAttack(enemy.tile) == 0);

    /// <summary>Leaves a stack that can't walk what it can do where it stands.</summary>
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

    /// <summary>Draws among all possibilities, or among the given ones.</summary>
    private PossibleAction GetRandomAction(List<PossibleAction>? actions = null) => Draw(actions ?? _possibleActions);

    /// <summary>Draws by weight, always with one number. Where every weight is 0, the first one is taken.</summary>
    private T Draw<T>(List<T> possibilities) where T : struct, IWeighted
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

    /// <summary>Lets the turn pass.</summary>
    private void Skip() =>
        scene.SetDecision(scene.currentStack!.isWaiting ? BattleDecision.Defend : BattleDecision.Wait);

    private bool IsAlly(CreatureStack stack) => BattleScene.IsAlly(_mover, stack);
    private bool IsEnemy(CreatureStack stack) => BattleScene.IsEnemy(_mover, stack);
    private bool IsPlayerEnemy(BattlePlayerBase player) => BattleScene.IsEnemy(_mover, null, null, player);
}
