using System.Collections;

namespace Hexbanner;

// The queue of actions that follow from a decision. Actions can only be added while a decision is executed; each decision begins
// with an empty queue.
public sealed partial class BattleScene
{
    private const float SpellPause = 0.5f;

    private readonly List<ActionData> _actionQueue = new(3);

    private struct ActionData
    {
        public IEnumerator? logic;

        // Set only for the action of the decision.
        public ActionBase? action;
        public FieldTile? tile;
    }

    /// <summary>Runs the queue until it is empty.</summary>
    public IEnumerator ProcessActionQueue()
    {
        while (_actionQueue.Count > 0)
        {
            var entry = _actionQueue[0];
            _actionQueue.RemoveAt(0);
            if (entry.logic is null)
                continue;
            if (entry.action is Spell spell && actingSide.side != PlayerSide.Player)
                yield return AnnounceSpell(spell, entry.tile);
            yield return entry.logic;
        }
    }

    /// <summary>Shows the target of a spell of the opponent's hero, except for traps.</summary>
    private IEnumerator AnnounceSpell(Spell spell, FieldTile? tile)
    {
        if (spell.laysTrap)
        {
            spell.actionAnimation = null;
            yield break;
        }
        if (hasHud)
            SpellNameTag.Show(spell, actingSide);
        if (tile is not null)
            yield return tile.SetPulse(IsEnemy(null, currentPlayer, tile.creature, null), 1);
        yield return new WaitSeconds(SpellPause);
    }

    /// <summary>Queues a coroutine.</summary>
    public void AddAction(IEnumerator logic) => _actionQueue.Add(new ActionData { logic = logic });

    public void AddMoveStackAction(CreatureStack stack, FieldTile target, bool useAP, bool checkCanMove) =>
        AddAction(MoveStack(stack, target, useAP, checkCanMove));

    public void AddDefenseStanceAction(CreatureStack stack, bool force) => AddAction(Defend(stack, force));

    /// <summary>Queues a retaliation of the stack against the acting one.</summary>
    public void AddRetaliateAction(CreatureStack stack, bool checkConsumed) =>
        AddAction(Retaliate(stack, checkConsumed));

    /// <summary>Queues the decided action once more.</summary>
    public void AddCreatureAction() => AddAction(RunCreatureAction());

    /// <summary>Queues the effects of the objects on the stack's tile.</summary>
    public void AddAnimateTileActionsAction(CreatureStack stack) => AddAction(RunTileActions(stack));

    /// <summary>Queues an action against the stack's tile.</summary>
    public void AddOnDamageTakenAction(CreatureStack stack, ActionBase action) => AddAction(action.Logic(stack.tile));

    /// <summary>Temporarily replaces the acting stack while another one is moved or made to defend itself.</summary>
    private (CreatureStack? Stack, IBattleSceneActor? Actor, BattlePlayerBase? Side, BattleDecision Decision) acting
    {
        get => (currentStack, currentActor, currentPlayer, _decision);
        set => (currentStack, currentActor, currentPlayer, _decision) = value;
    }

    private IEnumerator MoveStack(CreatureStack stack, FieldTile target, bool useAP, bool checkCanMove)
    {
        if (stack == null || stack.isDead || !target.IsFreeForCreature(stack.creature)
            || (checkCanMove && stack.GetEffectiveAttributes().effectiveSpeed == 0))
            yield break;
        var interrupted = acting;
        acting = (stack, stack, stack.player, BattleDecision.Move(target.index));
        var move = MoveToTileState.instance;
        move.useActionPoints = useAP;
        yield return ProcessState(move);
        move.useActionPoints = true;
        acting = interrupted;
    }

    private IEnumerator Defend(CreatureStack stack, bool force)
    {
        if (stack == null || stack.isDead || (!force && stack.FindEffect(StandardDefenseEffect.Id) is not null))
            yield break;
        var interrupted = acting;
        acting = (stack, stack, stack.player, BattleDecision.Defend);
        yield return TakeDefenseStance();
        acting = interrupted;
    }
}
