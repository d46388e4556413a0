namespace Hexbanner;

/// <summary>
/// Adds the figure, sounds and ability animations to a creature. They are derived from the names of its clips, the traits of the
/// figure and the type of each ability; "look" entries in the data take precedence.
/// </summary>
internal sealed partial class CreatureVisuals(CreatureClip creature, CreatureSwf? figure)
{
    /// <summary>
    /// The walking speed at which the clips play at their normal rate. It is a compromise: the feet slide slightly, but faster
    /// steps would be a blur.
    /// </summary>
    private const float StrideSpeed = 130;

    public const string RareClip = "e_unit_rare";

    private readonly WeaponStyle blow = WeaponStyle.Of(figure);
    private readonly BodyStyle body = BodyStyle.Of(figure);

    public static void AddTo(CreatureClip creature) =>
        new CreatureVisuals(creature, CreatureSwf.Find(creature.gameObject.name)).Add();

    private void Add()
    {
        AddSprite();
        NameClips();
        creature.deathSound = body.deathSound;
        creature.moveStartSound = body.stepSound;
        if (creature.defaultAction is { } action)
            AddTo(action, Has("e_unit_attack1") ? "e_unit_attack1" : "e_unit_attack");
        var specials = creature.specialActions ?? [];
        for (var i = 0; i < specials.Length; i++)
            if (specials[i] is { } special)
                AddTo(special, ClipOfSpecial(i));
        foreach (var extra in creature.gameObject.GetComponentsInChildren<CreatureAction>(includeInactive: true))
            if (extra.actionAnimation == null)
                AddToReaction(extra);
        EffectVisuals.AddTo(creature.gameObject);
        ReactionVisuals.AddTo(creature.gameObject);
    }

    /// <summary>Abilities that aren't used actively: counter-attacks and reactions to what happens to the creature.</summary>
    private void AddToReaction(CreatureAction action)
    {
        action.actionAnimationEvent = AnimationBuilder.Act;
        action.actionAnimation = action is ActionMelee ? Strike(action, "e_unit_attack") : React(action, action.look ?? new ActionLook());
    }

    private AnimationBase React(CreatureAction action, ActionLook look)
    {
        var builder = On(action).After(0, AnimationBuilder.Act);
        if (look.shot != "")
        {
            var shot = ProjectileStyle.Of(look);
            return builder.Throw(shot).BuildShot(shot);
        }
        if (look.sound != "")
            builder.When(AnimationBuilder.Act, builder.Sound(look.sound));
        return builder
            .When(AnimationBuilder.Act, builder.Effect(look.effect.IfEmpty(action is ActionChestBase ? "coins" : EffectVisuals.FindEffect(action))))
            .Spread(AnimationBuilder.Act, look.around)
            .Build(AnimationBuilder.Act);
    }

    private void AddSprite()
    {
        var root = creature.gameObject;
        var clip = root.AddComponent<ClipRenderer>(
            it => (it.scale, it.offset) = (BattleArt.FigureScale, new Vector2(0, BattleArt.Feet)));
        root.AddComponent<SwfClipOpacity>();
        creature.clipController = root.AddComponent<ClipController>(it => it.playAutomatically = false);
        creature.impact = root.AddComponent<CreatureImpact>(
            it =>
            {
                it.clip = clip;
                it.hitSound = body.hitSound;
                it.isLifeless = body.isLifeless;
                it.enabled = false;
            });
    }

    /// <summary>Heavy creatures take longer but fewer steps.</summary>
    private void NameClips()
    {
        creature.moveSpeed = body.pace;
        creature.moveFps = 30 * body.pace / StrideSpeed;
        creature.idleAnimation = "e_unit_idle";
        creature.rareAnimation = RareClip;
        creature.rareInterval = 9;
        creature.rareDelta = 0.5f;
        creature.moveStartAnimation = "e_unit_moveStart";
        creature.moveAnimation = "e_unit_move";
        creature.moveEndAnimation = "e_unit_moveEnd";
        creature.damagedAnimation = "e_unit_damage";
        creature.deathAnimation = "e_unit_die";
        creature.deadAnimation = "e_unit_dead";
        creature.cheerAnimation = "e_unit_cheer";
    }

    private bool Has(string clip) => figure?.FindClipAsset(clip) is not null;

    /// <summary>Creatures with several abilities have a clip for each of them, with one of these names.</summary>
    private string ClipOfSpecial(int index) =>
        Array.Find([$"e_unit_special{index + 1}", $"e_unit_special_{index + 1}"], Has) ?? "e_unit_special";

    private void AddTo(CreatureAction action, string clip)
    {
        var look = action.look ?? new ActionLook();
        clip = look.clip.IfEmpty(clip);
        action.actionAnimationEvent = AnimationBuilder.Act;
        action.actionAnimation = Animate(action, clip, look);
        var otherBlow = Has("e_unit_attack_2") ? "e_unit_attack_2" : "e_unit_attack";
        if (action is ActionRanged ranged)
            ranged.proximityAnimation = StrikeOnce(ranged, otherBlow);
        if (action is ActionTargetedSpawnTrap trap)
            trap.secretAnimation = Gesture(trap, clip);
        if (action is ActionMeleeBurst burst)
            burst.burstAnimation = Strike(burst, otherBlow, effect: "explosion");
        if (action is ActionMeleeEffected effected)
            effected.effectedAnimation = Strike(effected, otherBlow, effect: "earth_quake");
        if (action is ActionTargetedBarbarian leap && look.shot != "")
            leap.animationEffect = leap.projectileAnimation = On(leap).Roll(ProjectileStyle.Of(look));
    }
}
