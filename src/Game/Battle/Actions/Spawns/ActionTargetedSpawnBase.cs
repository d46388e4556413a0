using System.Collections;

namespace Hexbanner;

/// <summary>Creates a stack on a chosen tile. Only one exists at a time: the next one replaces it.</summary>
public abstract class ActionTargetedSpawnBase : TargetedCreatureAction
{
    public bool markSummoned = true;
    public string summonAnimation = "";
    public string summonSound = "";

    /// <summary>With Neutral the stack belongs to no player; otherwise to the owner's side.</summary>
    public PlayerSide side;

    /// <summary>The stack doesn't act in the current round.</summary>
    public bool summonSkipTurn;

    private QvSound? _summonSound;

    /// <summary>The stack that this action has summoned last.</summary>
    protected CreatureStack? _stack { get; private set; }

    /// <summary>Called when the new stack stands on the field, but is still invisible.</summary>
    public abstract void OnSuccess(FieldTile target);

    public abstract int GetCount(FieldTile? target);
    public abstract Creature? GetCreature(FieldTile? target);

    /// <summary>Changes the new creature before its stack is created.</summary>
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

    /// <summary>The revived stack replaces the body, and faces the same way as its side.</summary>
    protected void ReplaceCorpse(FieldTile target)
    {
        _stack!.creature.Look(player!.lookLeft);
        if (target.GetTopDeadCreature() is { } body)
            body.creature.MakeInvisible(true);
    }
}
