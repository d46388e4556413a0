using System.Collections;

namespace Hexbanner.Workbench;

/// <summary>
/// Decides for both sides, now like the AI and now like a person who tries out everything, and compares what the preview of each
/// action promises with what happens. Only critical hits, repeated attacks and misses may differ from it.
/// </summary>
/// <param name="report">Receives each fault and an example.</param>
internal sealed class PromiseCheck(int seed, Action<string, string> report) : BattleStateBase
{
    private readonly BattleRandom random = new(seed);
    private readonly AILogicState ai = new() { random = new BattleRandom(seed + 1) };
    private readonly WaitingForPlayerActionState preview = new();
    private readonly Evidence evidence = new();

    private bool isAi;
    private Promise? promise;

    /// <summary>The action that follows when the stack has arrived at the tile.</summary>
    private (BattleDecision decision, FieldTile place)? next;

    /// <summary>The names of the attacks, abilities and spells that were tried, and of all that anybody had.</summary>
    public static HashSet<string> tried { get; } = [];
    public static HashSet<string> known { get; } = [];

    /// <summary>Plays a battle, and reports each broken promise.</summary>
    public static void Play(int seed, BattleArmy left, BattleArmy right, Action<string, string> report)
    {
        var check = new PromiseCheck(seed, report);
        // An endless battle is stopped in the middle of an action.
        if (new SimulatedBattle(seed, left, right, check).Run() != SimulationEnd.Undecided)
            check.Settle();
    }

    public override IEnumerator Logic(bool newCreature)
    {
        ai.scene = preview.scene = scene;
        var arrived = !newCreature && next is { } stop && stop.place == scene.actingStack.tile ? next : null;
        next = null;
        if (arrived is null)
            Settle();
        evidence.Clear();
        DamageWitness.Watch(scene, evidence);
        if (arrived is { } goal)
        {
            promise!.Arrive();
            scene.SetDecision(goal.decision);
            yield break;
        }
        var wasAi = isAi;
        if (newCreature)
            isAi = random.value < 0.3f;
        if (!isAi && Tap() is { } plan)
        {
            Follow(plan);
            yield break;
        }
        isAi = true;
        yield return ai.Logic(newCreature || !wasAi);
        if (scene.decision.GetAction(scene) is { } action && scene.decision.target is not null)
        {
            preview.Consider(new(scene.decision.type, action));
            Expect(new(scene.decision));
        }
    }

    /// <summary>Compares the last promise with the evidence.</summary>
    private void Settle()
    {
        promise?.Compare(evidence, isAi, report);
        promise = null;
    }

    private void Follow(TapPlan plan)
    {
        Expect(plan);
        if (plan.approach is { } place)
            next = (plan.decision, place);
        scene.SetDecision(next is null ? plan.decision : BattleDecision.Move(next.Value.place.index));
    }

    private void Expect(TapPlan plan)
    {
        var (action, tile) = (plan.decision.GetAction(scene)!, plan.decision.GetTarget(scene)!);
        var expected = preview.Foresee(plan);
        promise = new Promise(scene, action, plan, expected, new FieldHints(preview).Of(tile, plan, null, expected));
        tried.Add(action.className);
    }

    /// <summary>A random use of a random ability, spell or attack; null when there is none.</summary>
    private TapPlan? Tap()
    {
        var choices = ListChoices();
        while (choices.Count > 0)
        {
            var choice = choices[random.Range(0, choices.Count)];
            choices.Remove(choice);
            scene.RecalculateActionMap();
            choice.action!.UpdateState();
            preview.Consider(choice);
            var plans = new List<TapPlan>();
            foreach (var tile in scene.field)
                if (preview.PlanTap(tile) is var plan && plan.decision.GetAction(scene) == choice.action)
                    plans.Add(plan);
            if (plans.Count > 0)
                return plans[random.Range(0, plans.Count)];
        }
        scene.RecalculateActionMap();
        return null;
    }

    private List<BattlePlayerDecision> ListChoices()
    {
        var (creature, side) = (scene.actingStack.creature, scene.actingSide);
        var choices = new List<BattlePlayerDecision>();
        Add(BattleDecisionType.DefaultAction, creature.defaultAction);
        foreach (var special in creature.specialActions ?? [])
            Add(BattleDecisionType.SpecialAction, special);
        foreach (var spell in side.GetAvailableSpells())
            if (spell.RequiresTargeting())
                Add(BattleDecisionType.SpellAction, spell);
        return choices;

        void Add(BattleDecisionType type, ActionBase? action)
        {
            if (action == null || action is ActionDummy)
                return;
            known.Add(action.className);
            if (action.IsAvailable())
                choices.Add(new(type, action));
        }
    }
}
