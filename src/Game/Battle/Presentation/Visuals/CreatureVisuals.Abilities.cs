/*
 * Turns an ability, a clip name and an ActionLook into the animation that plays when the ability
 * is used. Animate picks a recipe by the type of the ability; the recipe chains clips, sounds,
 * effects and projectiles on an AnimationBuilder, where later steps wait for named moments that
 * earlier ones raise, such as "jump" or "met". Most recipes hinge on AnimationBuilder.Act, which
 * AddTo also stores as the event of the ability. Recipes with many targets, charged shots and
 * chain lightning also write further animations into the action itself, so building one changes
 * more than the returned value.
 */
namespace Hexbanner;

internal sealed partial class CreatureVisuals
{
    /// <summary>The effects of special abilities are larger than those of normal attacks.</summary>
    private const float Special = 1.45f;

    private AnimationBuilder On(CreatureAction action) => new(action.transform);

    /// <summary>
    /// The first matching arm wins, so narrow cases stand above wide ones. A teleport flies if the
    /// figure has a takeoff clip, leaps if its clip has a "jump" label, and vanishes otherwise. An
    /// ability of no listed type throws look.shot if that is set, and is cast if not.
    /// </summary>
    private AnimationBase Animate(CreatureAction action, string clip, ActionLook look) => action switch
    {
        ActionMelee => Strike(action, clip, effect: look.effect),
        ActionRangedButcher => Hook(action),
        ActionRangedCharged charged => ShootCharged(charged, clip, look),
        ActionRanged or ActionWaveSplash => Shoot(action, clip, look),
        ActionLightningBolt lightning => Strike(lightning, clip),
        ActionTargetedChampion => Charge(action, clip),
        ActionTargetedBarbarian => Leap(action, clip, look.effect.IfEmpty("earth_quake")),
        ActionTeleportBase when Has("e_unit_special_takeoff") => Fly(action),
        ActionTeleportBase when HasLabel(clip, "jump") => Leap(action, clip, "dust"),
        ActionTeleportBase => Vanish(action, look.effect.IfEmpty("teleport")),
        ActionBuffMass mass when look.shot != "" => ThrowAtMany(mass, clip, ProjectileStyle.Of(look)),
        ActionBuffMass mass => CastOnMany(mass, clip, look),
        ActionArea area => Bombard(area, clip, look),
        _ when look.shot != "" => Shoot(action, clip, look),
        _ => Cast(action, clip, look),
    };

    /// <summary>
    /// Looks at the first sequence of the clip and ignores later ones. Without a figure, a clip or
    /// a sequence the answer is false, so callers fall back to their simplest variant.
    /// </summary>
    private bool HasLabel(string clip, string label) =>
        figure?.FindClipAsset(clip) is { asset.sequences: [var sequence, ..] }
        && sequence.frames.Any(frame => frame.labels.Contains(label));

    /// <summary>A creature with several shots per clip still attacks only once in melee.</summary>
    private AnimationBase StrikeOnce(CreatureAction action, string clip) =>
        Strike(action, clip, HasLabel(clip, "act2") ? "act2" : AnimationBuilder.Act);

    /// <summary>
    /// Compares the component, not its type: a melee counter-attack that is separate from the
    /// default action also gets 1.45.
    /// </summary>
    private float ScaleOf(CreatureAction action) => action == creature.defaultAction ? 1 : Special;

    /// <summary>
    /// The clip and the lunge start together, while the hit sound and the mark wait for the given
    /// moment. StrikeOnce passes "act2" for a clip with two shots, so the blow lands once, on the
    /// second. A non-empty effect replaces the mark of the weapon.
    /// </summary>
    private AnimationBase Strike(CreatureAction action, string clip, string moment = AnimationBuilder.Act, string effect = "")
    {
        var builder = On(action);
        return builder
            .Start(builder.Clip(clip, new CreatureAnimationSoundEvent(blow.swingSound, 0.15f)))
            .Start(builder.Lunge(moment))
            .When(moment, builder.Sound(blow.hitSound))
            .When(moment, builder.Mark(effect.IfEmpty(blow.effect), ScaleOf(action)))
            .Build(moment);
    }

    /// <summary>Clips with several shots have a label for each of them.</summary>
    private AnimationBase Shoot(CreatureAction action, string clip, ActionLook look, string[]? labels = null)
    {
        // Passing the figure lets an empty look.shot fall back to the weapon that the figure
        // carries.
        var shot = ProjectileStyle.Of(look, figure);
        var builder = On(action);
        builder.Start(builder.Clip(clip));
        // Labels from the caller win. Otherwise a clip with "act2" gets two throws, at "act1" and
        // "act2", and other clips get one at Act.
        foreach (var label in labels ?? (HasLabel(clip, "act2") ? ["act1", "act2"] : [AnimationBuilder.Act]))
            builder.Throw(shot, label);
        return builder.BuildShot(shot, ScaleOf(action));
    }

    private AnimationBase ShootCharged(ActionRangedCharged action, string clip, ActionLook look)
    {
        // The charged volley has a fixed clip with three shots and is stored on the action; the
        // ordinary shot is what this method returns. Both use the same look, and so the same
        // projectile.
        action.chargedAnimation = Shoot(action, "e_unit_attack_3", look, ["!fire1", "!fire2", "!fire3"]);
        return Shoot(action, clip, look);
    }

    private AnimationBase Strike(ActionLightningBolt action, string clip)
    {
        var bolt = ProjectileStyle.Named("lightning");
        // A jump to a further target has no clip that could raise a moment, so "struck" is raised
        // after 0 seconds and the bolt leaves at once.
        action.chainLightningPrototype = AnimationBuilder.ForEach(
            "bolt", jump => jump.After(0, "struck").Throw(bolt, "struck").BuildShot(bolt));
        var builder = On(action);
        return builder.Start(builder.Clip(clip)).Throw(bolt).BuildShot(bolt);
    }

    private AnimationBase Hook(CreatureAction action)
    {
        // Both clips have fixed names, so neither the clip nor the look that Animate received
        // matters here.
        var builder = On(action);
        return builder.Start(builder.Clip("e_unit_special_in")).ThrowHook(0.48f, "e_unit_special_out").Build("pull");
    }

    private AnimationBase Charge(CreatureAction action, string clip)
    {
        var builder = On(action);
        // A looping clip is taken for the run itself, so the blow needs another one. If it loops
        // and there is no "e_unit_special_1", the creature runs with it and strikes with
        // "e_unit_attack"; if it doesn't loop, the creature runs with "e_unit_move" and strikes
        // with the given clip.
        var isRun = figure?.FindClipAsset(clip) is { loopMode: ClipLoopMode.Loop };
        var blowClip = Has("e_unit_special_1") ? "e_unit_special_1" : isRun ? "e_unit_attack" : clip;
        return builder
            .Start(builder.Clip(isRun ? clip : "e_unit_move", new CreatureAnimationSoundEvent("hoof_charge")))
            .Start(builder.Run("met", "stopped"))
            .When("met", builder.Clip(blowClip)).When("met", builder.Lunge())
            .When("stopped", builder.Clip("e_unit_moveEnd"))
            .When(AnimationBuilder.Act, builder.Sound(blow.hitSound))
            .When(AnimationBuilder.Act, builder.Mark(blow.effect, Special))
            .Build(AnimationBuilder.Act, "stopped");
    }

    /// <summary>
    /// The move begins at "jump", the label that Animate looks for in the clip of a teleport, and
    /// not at the start of the clip.
    /// </summary>
    private AnimationBase Leap(CreatureAction action, string clip, string effect)
    {
        var builder = On(action);
        return builder.Start(builder.Clip(clip, new CreatureAnimationSoundEvent("takeoff", 0.25f)))
            .When("jump", builder.Leap("land"))
            .When(AnimationBuilder.Act, builder.OneShotEffect(effect, sound: "land", scale: Special))
            .Build(AnimationBuilder.Act);
    }

    /// <summary>Flies across the field; some creatures hit the stacks below them.</summary>
    private AnimationBase Fly(CreatureAction action)
    {
        // The look is read from the action, where it can be null, hence the fallback to an empty
        // "around".
        var builder = On(action);
        return builder.Start(builder.Clip("e_unit_special_takeoff", new CreatureAnimationSoundEvent("takeoff", 0.4f)))
            .When("up", builder.Clip("e_unit_special_idle")).When("up", builder.RunOver("passed", "there"))
            .When("there", builder.Clip("e_unit_special_landing"))
            .When(AnimationBuilder.Act, builder.OneShotEffect(action is ActionTeleportWave ? "fire_wave" : "earth_quake", sound: "land", scale: Special))
            .Spread(AnimationBuilder.Act, action.look?.around ?? "")
            .Build("passed", AnimationBuilder.Act);
    }

    private AnimationBase Vanish(CreatureAction action, string effect)
    {
        var builder = On(action);
        return builder.Start(builder.Clip("e_unit_teleport_in")).Start(builder.OneShotEffect(effect, EffectPlace.Owner, scale: Special))
            .When(AnimationBuilder.Act, builder.OneShotEffect(effect, sound: "spell_darkness_teleport", scale: Special))
            .When("!act", builder.Clip("e_unit_teleport_out"))
            .Build(AnimationBuilder.Act);
    }

    /// <summary>
    /// The caster plays just the clip and a sound; the effect comes from the per-target prototype.
    /// The sound follows the chosen effect unless the look names one: "heal" gives "fx_heal".
    /// </summary>
    private AnimationBase CastOnMany(ActionBuffMass action, string clip, ActionLook look)
    {
        var effect = look.effect.IfEmpty(EffectVisuals.FindEffect(action));
        action.perTargetAnimation = AnimationBuilder.EffectForEach(effect, Special);
        action.perTargetAnimationTrigger = AnimationBuilder.Act;
        return Call(action, clip, look.sound.IfEmpty(EffectVisuals.SoundOf(effect)));
    }

    /// <summary>Each target is hit when its own projectile arrives.</summary>
    private AnimationBase ThrowAtMany(ActionBuffMass action, string clip, ProjectileStyle shot)
    {
        // One name ties three things together: the signal of the caster, the trigger on the action
        // and the moment at which the projectile leaves. If they differed, the throws would not
        // start.
        const string thrown = "thrown";
        action.perTargetAnimation = AnimationBuilder.ForEach(thrown, each => each.After(0, thrown).Throw(shot, thrown).BuildShot(shot, Special));
        action.perTargetAnimationTrigger = thrown;
        var builder = On(action);
        return builder.Start(builder.Clip(clip)).BuildSignal(AnimationBuilder.Act, thrown);
    }

    private AnimationBase Bombard(ActionArea action, string clip, ActionLook look)
    {
        action.perTargetAnimation = AnimationBuilder.EffectForEach(look.effect.IfEmpty("explosion"));
        action.perTargetAnimationTrigger = AnimationBuilder.Act;
        return Call(action, clip, look.sound.IfEmpty("explosion"));
    }

    private AnimationBase Call(CreatureAction action, string clip, string sound)
    {
        var builder = On(action);
        return builder.Start(builder.Clip(clip)).When(AnimationBuilder.Act, builder.Sound(sound)).Build(AnimationBuilder.Act);
    }

    /// <summary>
    /// The clip alone, without sound or effect; AddTo uses it for the secret animation of a trap.
    /// </summary>
    private AnimationBase Gesture(CreatureAction action, string clip)
    {
        var builder = On(action);
        return builder.Start(builder.Clip(clip)).Build(AnimationBuilder.Act);
    }

    private AnimationBase Cast(CreatureAction action, string clip, ActionLook look)
    {
        var builder = On(action);
        // Resolved once, so that picture and sound agree: a look that names just the effect
        // "ice_freeze" is heard as "fx_freeze".
        var effect = look.effect.IfEmpty(EffectVisuals.FindEffect(action));
        return builder.Start(builder.Clip(clip))
            .When(AnimationBuilder.Act, builder.Sound(look.sound.IfEmpty(EffectVisuals.SoundOf(effect))))
            .When(AnimationBuilder.Act, builder.Effect(effect, Special))
            .Spread(AnimationBuilder.Act, look.around)
            .Build(AnimationBuilder.Act);
    }
}
