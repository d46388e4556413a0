using System.Collections;

namespace Hexbanner;

/// <summary>Strikes a stack and jumps on to its friends.</summary>
public sealed class ActionLightningBolt : LegacyCreatureAction
{
    /// <summary>One for each stack that is hit. A stack that evades takes none.</summary>
    public ActionDamage[]? damage;

    /// <summary>How far it jumps.</summary>
    public int radius = 2;

    public AnimationBase? chainLightningPrototype;

    /// <summary>The bolt ends where it kills.</summary>
    public bool stopOnKill;

    private int _damageIndex;

    /// <summary>The most stacks that it can hit.</summary>
    public int bounces => damage?.Length ?? 0;

    public override ActionDamage GetDamageDisplayInfo() => damage is [{ maxValue: > 0 } first, ..] ? first : default;

    public override DamageInput GetDamageInput(FieldTile target) =>
        damage is [var first, ..] ? first.CreateDamageInput(Fix64.One) : base.GetDamageInput(target);

    public override IEnumerator Logic(FieldTile? target)
    {
        ProcessTarget(ref target);
        StartAction(target);
        PreAnimate(target);
        var hit = new List<FieldTile> { target! };
        // Who was hit last, and its side, which counts even if nothing else is left of it.
        var last = StackOn(target);
        var side = last?.player;
        yield return Strike(startActionAnimation, owner, target!);
        while (hit.Count < bounces)
        {
            yield return null;
            var next = stopOnKill
                ? GetNextTarget(hit, StackOn(hit[^1]), null)
                : GetNextTarget(hit, last, side);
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

    /// <summary>Plays a bolt until it strikes. What is left of it plays on.</summary>
    private IEnumerator Strike(IAnimation? bolt, CreatureStack? source, FieldTile target)
    {
        animationSequence!.Play(bolt, source, target);
        while (bolt is not null && !SignalsApply(animationSequence) && !animationSequence.CheckFinished())
            yield return null;
        TryApply(target);
    }

    /// <summary>Draws one of the friends near the last tile that weren't hit yet.</summary>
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
