using System.Collections;

namespace Hexbanner;

/// <summary>Copies a stack for a few turns. The next copy replaces the last one.</summary>
public sealed class ActionTargetedSpawnPhantom : TargetedCreatureAction
{
    public bool markSummoned = true;
    public float opacityCreature = 0.7f;
    public int turnsToLive = 2;

    /// <summary>The leadership that one creature of the owner can copy.</summary>
    public int leadership = 45;

    /// <summary>The parameter through which the animation finds the phantom's tile.</summary>
    public ActionExtraParameter saveTarget;

    public Material? spriteMaterial;
    public GameObject? customIndicator;
    public string phantomDeathSound = "";

    private CreatureStack? _stack;

    /// <summary>Chosen before the animation, which is aimed at it.</summary>
    private FieldTile? _tile;

    public override void PreAnimate(FieldTile? target)
    {
        base.PreAnimate(target);
        if (saveTarget == ActionExtraParameter.None)
            return;
        _tile = Phantom.PickPlace(target);
        animationSequence?.SetExtra(saveTarget, _tile);
    }

    public override void Apply(FieldTile? target)
    {
        if (Phantom.FindOrigin(target) is not { } origin || (_tile ?? Phantom.PickPlace(target)) is not { } place)
            return;
        if (_stack != null && !_stack.isDead)
            _stack.Die(animationSequence, this, null, player, ActionDamageFlags.None);
        var kind = new Phantom
        {
            turnsToLive = turnsToLive,
            opacity = opacityCreature,
            material = spriteMaterial,
            customIndicator = customIndicator,
            deathSound = phantomDeathSound,
        };
        _stack = kind.Create(origin, leadership * casterCount, player, place, out var visual);
        if (_stack == null)
            return;
        _stack.isSummoned = markSummoned;
        RunAlong(Appear(_stack, visual!));
    }

    private IEnumerator Appear(CreatureStack stack, QvOpacityController visual)
    {
        yield return Summons.FadeIn(visual, stack.creature.opacityPhantom);
        BattleScene.current.AnimateTileActions(stack, animationSequence!);
    }
}
