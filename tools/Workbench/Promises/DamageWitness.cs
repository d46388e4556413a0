namespace Hexbanner.Workbench;

/// <summary>One loss of hit points that a stack has really taken.</summary>
internal readonly record struct WitnessedHit(
    CreatureStack victim, CreatureStack? source, ActionBase? action, int value, bool critical);

/// <summary>An effect without influence on the battle that reports what happens to its stack.</summary>
internal sealed class DamageWitness(Evidence evidence) : CreatureFeatureEffect
{
    /// <summary>Adds a witness to every stack, behind all other effects, whose answers it has to see.</summary>
    public static void Watch(BattleScene scene, Evidence evidence)
    {
        foreach (var stack in scene.aliveCreatures)
        {
            if (stack.effects.Count > 0 && stack.effects[^1] is DamageWitness)
                continue;
            stack.effects.RemoveAll(static effect => effect is DamageWitness);
            stack.AddEffectToList(new DamageWitness(evidence));
        }
    }

    public override void BeforeReceiveAction(
        CreatureStack? source, ActionBase? action, ref ActionState state, AnimationSequence? sequence)
    {
        if (state.result != ActionResult.Apply || action is ActionRangedMiss { inProximity: false })
            evidence.missed.Add(target);
    }

    public override void OnDamageTaken(
        CreatureStack? source, ActionBase? action, int value, bool critical, AnimationSequence? sequence) =>
        evidence.hits.Add(new(target, source, action, value, critical));
}

/// <summary>What has happened since the last decision.</summary>
internal sealed class Evidence
{
    public List<WitnessedHit> hits { get; } = [];

    /// <summary>The stacks that have evaded an action, or may have been missed by it.</summary>
    public HashSet<CreatureStack> missed { get; } = [];

    public void Clear()
    {
        hits.Clear();
        missed.Clear();
    }
}
