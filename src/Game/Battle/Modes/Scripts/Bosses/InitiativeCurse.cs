/*
 * Lowers the initiative of chosen stacks for a limited number of turns from the start of the
 * battle. OnStart collects the sides that own a cursing creature, then curses each living stack
 * that passes IsAffected and is an enemy of at least one of them. The script is itself the builder
 * passed to AddEffect: its Effect changes the attribute and its Cookie counts the turns.
 * Subclasses supply the owners, the filter and the loss.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>A boss that reduces the initiative of some enemies at the start of the battle.</summary>
public abstract class InitiativeCurse : BattleSceneScript, ICreatureStackEffectBuilder
{
    /// <summary>The class names of the creatures that have this curse.</summary>
    protected abstract string owners { get; }

    /// <summary>
    /// Goes into both the effect and its cookie, so that the two carry the same id.
    /// </summary>
    protected abstract string effectId { get; }
    protected abstract int initiativeLoss { get; }

    protected abstract bool IsAffected(CreatureStack stack);

    /// <summary>Called for each side that has a creature with the curse.</summary>
    protected virtual void MeetOwner(CreatureStack owner) { }

    public bool CanAffect(CreatureStack? stack) => true;
    public CreatureStackEffect CreateEffect() => new Effect(effectId, initiativeLoss);
    public CreatureStackEffectCookie CreateEffectCookie() => new Cookie(effectId);

    protected override IEnumerator? OnStart()
    {
        var scene = BattleScene.current;
        // Has to come before the loop, because MeetOwner can set the values that IsAffected reads.
        var sides = FindSides(scene);
        var sequence = AnimationSequence.Acquire();
        // The loop runs over a copy, so it doesn't depend on the list staying unchanged while
        // effects are added. Exists adds one curse per stack, even if two hostile sides have an
        // owner.
        foreach (var stack in scene.aliveCreatures.ToArray())
            if (IsAffected(stack) && sides.Exists(side => BattleScene.IsEnemy(stack, null, null, side)))
                scene.AddEffect(this, null, stack, 1, sequence);
        return Utilities.WaitForAnimationAndRelease(sequence);
    }

    private List<BattlePlayerBase> FindSides(BattleScene scene)
    {
        var sides = new List<BattlePlayerBase>();
        // Find takes one living owner per side, so MeetOwner runs once for a side with several.
        // The players are visited from last to first, which means the owner at the lowest index is
        // met last.
        for (var i = scene.players.Count - 1; i >= 0; i--)
            if (scene.players[i].aliveArmy.Find(stack => stack.IsInGroup(owners)) is { } owner)
            {
                sides.Add(scene.players[i]);
                MeetOwner(owner);
            }
        return sides;
    }

    public sealed class Effect(string effectId, int initiativeLoss) : CookieEffect<Cookie>
    {
        public override string id => effectId;
        public override bool hasDescription => true;
        public override CreatureStackEffectType type => CreatureStackEffectType.MechanicsHighlighted;
        public override void Affect(CreatureAttributes attributes) => attributes.initiative -= initiativeLoss;

        public override CreatureStackEffectDescription GetDescription() => new()
        {
            iconBundle = QvSpriteBundle.Load("Effects"),
            iconSprite = "effect_Brigadier",
            title = Localization.GetMessage("Effects.InitiativeCurse.Title"),
            text = Localization.GetMessage("Effects.InitiativeCurse.Description"),
        };
    }

    public sealed class Cookie : CreatureStackEffectCookie
    {
        /// <summary>
        /// With maxTurns 2, a new cookie has 2 turns remaining; after the second OnNewTurn, turns
        /// is 2, none remain and IsOver returns true.
        /// </summary>
        public int turns;
        public int maxTurns = 2;

        public Cookie(string id) => (this.id, indication) = (id, CreatureStackEffectIndication.Negative);

        public override string id { get; }
        public override int remainingTurns => maxTurns - turns;
        public override void OnNewTurn() => turns++;
        public override bool IsOver() => turns >= maxTurns;
    }
}

/// <summary>The black dragon curses enemies of certain levels. Its passive ability can change which ones.</summary>
public sealed class BlackDragonMechanics : InitiativeCurse
{
    public int minLevel;
    public int maxLevel;

    protected override string owners => "blackDragon";
    protected override string effectId => nameof(BlackDragonMechanics);
    protected override int initiativeLoss => 1;

    protected override bool IsAffected(CreatureStack stack) =>
        stack.creature.metadata.level.IsWithin(minLevel, maxLevel);

    protected override void MeetOwner(CreatureStack owner)
    {
        // Without the passive the levels stay as they are. If several sides have a dragon with it,
        // the last one met sets the range for all stacks.
        if (owner.creature.GetComponentInChildren<InitiativeFeatureDragon>() is { } passive)
        {
            minLevel = passive.minLevel;
            maxLevel = passive.maxLevel;
        }
    }
}

/// <summary>Burglars curse the creatures of the group "burglarable".</summary>
public sealed class BurglarMechanics : InitiativeCurse
{
    protected override string owners => "burglars";
    protected override string effectId => "Burglary";
    protected override int initiativeLoss => 2;
    protected override bool IsAffected(CreatureStack stack) => stack.IsInGroup("burglarable");
}
