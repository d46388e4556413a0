using System.Collections;

namespace Hexbanner;

/// <summary>Brings something onto the field, which appears bit by bit while the spell waits for it.</summary>
public abstract class SpellSpawnApplicatorBase : SpellApplicatorBase
{
    /// <summary>Runs a routine for which the spell waits.</summary>
    protected void Animate(IEnumerator routine) => EnumeratorAnimation.Run(this, routine, spell.animationSequence);
}

/// <summary>Brings a stack onto the field. The next cast replaces it.</summary>
public abstract class SpellSummonApplicatorBase : SpellSpawnApplicatorBase
{
    /// <summary>The leadership of what comes.</summary>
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

    /// <summary>Shows the new stack bit by bit; then it feels what lies under its feet.</summary>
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
