namespace Hexbanner.Workbench;

/// <summary>What the player was shown before an action, compared with what has happened.</summary>
internal sealed class Promise(BattleScene scene, ActionBase action, TapPlan plan, List<ExpectedDamage> expected, Hint hint)
{
    private readonly record struct State(int count, int total, int healed);

    private readonly CreatureStack actor = scene.actingStack;
    private readonly CreatureStack? target = plan.decision.GetTarget(scene)?.creature;
    private readonly int healing = plan.decision.GetTarget(scene) is { creature: not null } tile && tile.creature != null
        && action.GetTargetType() == ActionTargetType.Ally ? WaitingForPlayerActionState.ForeseeHealing(action, tile.creature) : 0;

    private readonly Fix64 strength = scene.actingStack.GetEffectiveAttributes().damageFactor;
    private readonly bool mayRepeat = scene.actingStack.effects.Exists(static effect => effect is DoublePunchFeature.Effect);
    private readonly Dictionary<CreatureStack, State> before = scene.aliveCreatures.ToDictionary(
        stack => stack, stack => new State(stack.count, stack.totalHitPoints, stack.totalHealed));

    private readonly bool mayBeTrapped = EngineObject.FindObjectOfType<Trap>() != null;

    /// <summary>False when a hidden trap has stopped or weakened the stack on its way to the target.</summary>
    public bool hasArrived { get; private set; } = plan.approach is null;

    public void Arrive() => hasArrived = actor.count == before[actor].count;

    public void Compare(Evidence evidence, bool isAi, Action<string, string> report)
    {
        if (!hasArrived)
        {
            if (!mayBeTrapped)
                Tell("is stopped on the way", target, "");
            return;
        }
        var hits = evidence.hits.FindAll(hit => hit.source == actor || (hit.source == null && hit.action == action));
        foreach (var promised in expected)
            CompareVictim(promised, hits.FindAll(hit => hit.victim == promised.stack), evidence, Tell);
        foreach (var stack in hits.Select(hit => hit.victim).Distinct())
            if (!expected.Exists(promised => promised.stack == stack) && stack != actor)
                Tell("hits without a promise", stack, $"{hits.Where(hit => hit.victim == stack).Sum(hit => hit.value)}");
        if (isAi && plan.decision.type == BattleDecisionType.DefaultAction && expected.Count == 0)
            Tell("is used by the AI in vain", target, "");
        // Only the first paragraph describes the action. Notes follow, with numbers in the codes of their colours.
        if (expected.Count == 0 && hint.text.Split('\n')[0].Any(char.IsDigit)
            && action.GetDamageInput(plan.decision.GetTarget(scene)!).maxValue > 0)
            Tell("describes damage that nobody takes", target, hint.text);
        if (target != null && !evidence.missed.Contains(target) && !HasFallen(target, evidence))
            CompareGoods(target, Tell);

        void Tell(string fault, CreatureStack? victim, string detail) =>
            report($"{action.className} ({action.GetType().Name}) {fault}",
                $"{actor.creature.name}:{before[actor].count} against {(victim != null ? victim.creature.name : "nobody")}"
                + $" in round {scene.currentRound}: {detail}");
    }

    private void CompareVictim(
        in ExpectedDamage promised, List<WitnessedHit> hits, Evidence evidence, Action<string, CreatureStack, string> tell)
    {
        var (stack, least, most) = (promised.stack, promised.min, promised.max);
        // An attack that is repeated keeps its promise twice.
        if (mayRepeat && hits.Count == 2)
            hits.RemoveAt(1);
        var isMissed = promised.isRandom || evidence.missed.Contains(stack) || (target != null && evidence.missed.Contains(target));
        // Traps, shields that answer every hit, and critical first strikes of the target weaken the attack.
        var isWeakened = evidence.hits.Exists(hit => hit.victim == actor && (hit.source == null || hit.critical));
        var detail = $"promised {least}-{most}, dealt {string.Join('+', hits.Select(hit => hit.value))}";
        if (hits.Count == 0)
        {
            // The victim may also have fallen on the way to the blow.
            if (least > 0 && !isMissed && !isWeakened && !actor.isDead && !stack.isDead)
                tell("spares a promised victim", stack, detail);
            return;
        }
        var sum = hits.Sum(hit => hit.value);
        var left = before[stack].total - evidence.hits.Where(hit => hit.victim == stack).Except(hits).Sum(hit => hit.value);
        if (sum < Math.Min(least, left) && !isMissed && !isWeakened)
            tell("deals less", stack, detail);
        // Some attackers grow with their losses or with every stack that falls, and some evade the first strike or rise after it.
        var isStronger = HasFallen(actor, evidence) || evidence.missed.Contains(actor)
            || actor.GetEffectiveAttributes().damageFactor > strength
            || (actor.count < before[actor].count && actor.effects.Exists(static effect => effect is BattleMadnessFeature.Effect))
            || evidence.hits.TakeWhile(hit => hit.victim != stack).Any(hit => hit.victim.isDead)
            // A chain spends its strongest hit on the first stack that doesn't evade.
            || (promised.isRandom && evidence.missed.Count > 0);
        // The preview has rounded the damage before a critical hit multiplies it.
        var greatest = hits.Exists(hit => hit.critical) ? (most + hits.Count) * 3 / 2 + hits.Count : most;
        if (sum > greatest && !isStronger)
            tell("deals more", stack, detail);
        if (!promised.mayBeCritical && !isStronger && hits.Exists(static hit => hit.critical))
            tell("hits critically without a word", stack, detail);
    }

    /// <summary>Some stacks rise again.</summary>
    private bool HasFallen(CreatureStack stack, Evidence evidence) =>
        stack.isDead || evidence.hits.Where(hit => hit.victim == stack).Sum(hit => hit.value) >= before[stack].total;

    /// <summary>Healing, and the effects that a spell's description names.</summary>
    private void CompareGoods(CreatureStack target, Action<string, CreatureStack, string> tell)
    {
        var healed = target.totalHealed - before[target].healed;
        // When the stack's own turn has begun, it may also have regenerated.
        if (healing > 0 && (healed < healing || (healed > healing && scene.actingStack != target)))
            tell("heals another amount", target, $"promised {healing}, healed {healed}");
        if (action is not CompositeTargetedSpell spell)
            return;
        var resisted = spell.FindResisted(target).Where(name => hint.text.Contains(name, StringComparison.Ordinal)).ToList();
        // A spell that only reaches some levels of creatures says so in its description.
        foreach (var step in spell._applicators.OfType<SpellEffectApplicator>().Where(step => step is not SpellEffectLevelApplicator))
            if (step.effect is { failurePercent: 0, effect: { } effect } && target.FindEffect(effect.effectId) is null
                && target.FindEffect(effect.CreateEffectCookie()?.id) is null && !resisted.Contains(effect.Describe()!.title))
                tell("is resisted without a word", target, effect.className);
    }
}
