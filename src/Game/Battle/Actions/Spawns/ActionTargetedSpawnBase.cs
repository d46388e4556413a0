using System.Collections;

namespace Hexbanner;

/// <summary>Creates a stack on a chosen tile. One at a time: the next summons ends the last.</summary>
public abstract class ActionTargetedSpawnBase : TargetedCreatureAction
{
    public bool markSummoned = true;
    public string summonAnimation = "";
    public string summonSound = "";

    /// <summary>Neutral gives the stack to nobody; anything else to the action's side.</summary>
    public PlayerSide side;

    /// <summary>The stack doesn't act in the running round.</summary>
    public bool summonSkipTurn;

    private QvSound? _summonSound;

    /// <summary>What this action has summoned last.</summary>
    protected CreatureStack? _stack { get; private set; }

    /// <summary>The new stack stands on the field, but can't be seen yet.</summary>
    public abstract void OnSuccess(FieldTile target);

    public abstract int GetCount(FieldTile? target);
    public abstract Creature? GetCreature(FieldTile? target);

    /// <summary>Changes the new creature before its stack is built.</summary>
    protected virtual void SetUp(Creature creature) { }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        _summonSound = QvSoundManager.current.RequestSound(summonSound);
    }

    protected override void WhenDestroyed()
    {
        QvSoundManager.current.ReleaseSound(_summonSound);
        base.WhenDestroyed();
    }

    public override void Apply(FieldTile? target)
    {
        var (count, creature) = (GetCount(target), GetCreature(target));
        if (count < 1 || Summons.FindPlace(targetTile, creature) is not { } place)
            return;
        if (_stack != null && !_stack.isDead)
            _stack.Die(animationSequence, this, null, player, ActionDamageFlags.None);
        var scene = BattleScene.current;
        var receiver = side == PlayerSide.Neutral && scene.neutralPlayer != null ? scene.neutralPlayer : player;
        var stack = scene.InstantiateCreature(creature, receiver, place, count, SetUp, summonSkipTurn, false);
        if (stack == null)
            return;
        _stack = stack;
        stack.isSummoned = markSummoned;
        if (owner != null)
            stack.creature.Look(owner.creature.isLookingLeft);
        OnSuccess(target!);
        RunAlong(Appear(stack));
    }

    private IEnumerator Appear(CreatureStack stack)
    {
        yield return Summons.Appear(stack, animationSequence, summonAnimation, _summonSound);
        BattleScene.current.AnimateTileActions(stack, animationSequence!);
    }

    /// <summary>Who rises takes the place of the body, and looks where its side looks.</summary>
    protected void TakePlaceOfBody(FieldTile target)
    {
        _stack!.creature.Look(player!.lookLeft);
        if (target.GetTopDeadCreature() is { } body)
            body.creature.MakeInvisible(true);
    }
}
