using System.Collections;

namespace Hexbanner;

/// <summary>Hits a stack and jumps on to other stacks of its side.</summary>
public sealed class ActionLightningBolt : LegacyCreatureAction
{
    /// <summary>The damage for each stack in the chain. A stack that evades doesn't use one up.</summary>
    public ActionDamage[]? damage;

    /// <summary>The maximum distance of a jump, in tiles.</summary>
    public int radius = 2;

    public AnimationBase? chainLightningPrototype;

    /// <summary>The chain ends when a stack dies.</summary>
    public bool stopOnKill;

    private int _damageIndex;

    /// <summary>The maximum number of stacks that are hit.</summary>
    public int bounces => damage?.Length ?? 0;

    public override ActionDamage GetDamageDisplayInfo() => damage is [{ maxValue: > 0 } first, ..] ? first : default;

    public override DamageInput GetDamageInput(FieldTile target) =>
        damage is [var first, ..] ? first.CreateDamageInput(Fix64.One) : base.GetDamageInput(target);

    /// <summary>Each jump leads to a random stack, so that a stack can be one of several in the chain.</summary>
    public override IEnumerable<ActionHit> FindHits(FieldTile from, FieldTile target)
    {
        if (StackOn(target) is not { } first || damage is not { Length: > 0 })
            yield break;
        yield return new(first, damage[0].CreateDamageInput(Fix64.One));
        var scene = BattleScene.current;
        var others = scene.aliveCreatures.FindAll(stack => stack != first && BattleScene.IsAlly(stack, null, first, first.player));
        List<CreatureStack> last = [first];
        foreach (var next in damage.Skip(1))
        {
            last = others.FindAll(stack => last.Exists(
                source => source != stack && scene.GetDistance(source.tile, stack.tile) <= radius));
            foreach (var stack in last)
                yield return new(stack, next.CreateDamageInput(Fix64.One)) { isRandom = true };
        }
    }

    public override IEnumerator Logic(FieldTile? target)
    {
        ProcessTarget(ref target);
        StartAction(target);
        PreAnimate(target);
        var hit = new List<FieldTile> { target! };
        // The last stack that was hit, and its side at that moment: a controlled stack that falls returns to its own one.
        var last = StackOn(target);
        var side = last?.player;
        yield return Strike(startActionAnimation, owner, target!);
        while (hit.Count < bounces)
        {
            yield return null;
            var next = stopOnKill
                ? GetNextTarget(hit, StackOn(hit[^1]), null)
                : GetNextTarget(hit, null, side);
            if (next is null)
                break;
            var source = stopOnKill ? StackOn(hit[^1]) : last;
            last = StackOn(next);
            side = last?.player;
            hit.Add(next);
            yield return Strike(AnimationBase.GetAnimation(chainLightningPrototype), source, next);
        }
        while (!animationSequence!.CheckFinished())
            yield return null;
        FinishAction();
        _damageIndex = 0;
    }

    /// <summary>Plays a bolt until it hits. The rest of the animation continues in the background.</summary>
    private IEnumerator Strike(IAnimation? bolt, CreatureStack? source, FieldTile target)
    {
        animationSequence!.Play(bolt, source, target);
        while (bolt is not null && !SignalsApply(animationSequence) && !animationSequence.CheckFinished())
            yield return null;
        TryApply(target);
    }

    /// <summary>A random stack of the same side near the last tile that wasn't hit yet.</summary>
    private FieldTile? GetNextTarget(List<FieldTile> hit, CreatureStack? reference, BattlePlayerBase? side)
    {
        var scene = BattleScene.current;
        var candidates = new List<FieldTile>();
        foreach (var tile in scene.field)
            if (!hit.Contains(tile) && StackOn(tile) is { } stack
                && BattleScene.IsAlly(stack, null, reference, side) && scene.GetDistance(hit[^1], tile) <= radius)
                candidates.Add(tile);
        return candidates.Count > 0 ? candidates[scene.random.Range(0, candidates.Count)] : null;
    }

    public override void Apply(FieldTile? target)
    {
        if (StackOn(target) is { } stack && _damageIndex < bounces)
            Hit(stack, damage![_damageIndex++], Fix64.One);
    }
}
