using System.Collections;

namespace Hexbanner;

/// <summary>Creates an object or a stack on the field and fades it in, while the spell waits.</summary>
public abstract class SpellSpawnApplicatorBase : SpellApplicatorBase
{
    /// <summary>Runs a coroutine for which the spell waits.</summary>
    protected void Animate(IEnumerator routine) => EnumeratorAnimation.Run(this, routine, spell.animationSequence);
}

/// <summary>Creates a stack on the field. The next cast replaces it.</summary>
public abstract class SpellSummonApplicatorBase : SpellSpawnApplicatorBase
{
    /// <summary>The leadership of the new stack.</summary>
    public SpellLevelDamageValue[] levels = [];

    public bool markSummoned = true;

    private CreatureStack? _stack;

    protected int _leadership { get; private set; }

    public override void Configure(int level, BattlePlayerBase player) =>
        _leadership = levels.AtLevel(level).At(player.level);

    protected void KillLast()
    {
        if (_stack != null && !_stack.isDead)
            _stack.Die(spell.animationSequence, spell, null, spell.player, ActionDamageFlags.None);
    }

    /// <summary>Fades the new stack in; then the objects on its tile act on it.</summary>
    protected void Present(CreatureStack stack, IQvOpaque visual, float opacity)
    {
        _stack = stack;
        stack.isSummoned = markSummoned;
        stack.creature.Look(spell.player!.lookLeft);
        Animate(Appear(stack, visual, opacity));
    }

    private IEnumerator Appear(CreatureStack stack, IQvOpaque visual, float opacity)
    {
        yield return Summons.FadeIn(visual, opacity);
        if (spell.animationSequence is { } sequence)
            BattleScene.current.AnimateTileActions(stack, sequence);
    }
}
