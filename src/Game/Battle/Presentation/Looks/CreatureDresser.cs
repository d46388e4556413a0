/*
 * Equips a creature's object with picture components, clip names, sounds and an animation for each
 * action. The static Dress looks up the figure by the object's name; the private one then goes
 * through the default action, the specials and the remaining actions, and ends with EffectDresser.
 * Animate picks a builder by the type of the action, and the builder joins clips, sounds and
 * effects into a chain through events that are mostly labels in the clips. Without a figure, clip
 * lookups fail and the general clip names are used.
 */
namespace Hexbanner;

/// <summary>
/// Gives a creature its figure, sounds and the animations of its abilities. All follows from the names of its clips, from
/// what the figure is and holds, and from the kind of each ability; what data says under "look" goes first.
/// </summary>
internal sealed class CreatureDresser(CreatureClip creature, CreatureSwf? figure)
{
    /// <summary>At this speed the feet stay where they tread, at the clips' own rate.</summary>
    private const float StrideSpeed = 130;

    private readonly Blow blow = Blow.Of(figure);
    private readonly Body body = Body.Of(figure);

    public static void Dress(CreatureClip creature) =>
        new CreatureDresser(creature, CreatureSwf.Find(creature.gameObject.name)).Dress();

    private void Dress()
    {
        AddPicture();
        // The frame rate follows the pace, so that the feet don't slide: pace 130 gives 30 frames
        // a second, pace 65 gives 15.
        NameClips();
        (creature.deathSound, creature.moveStartSound) = (body.deathSound, body.stepSound);
        if (creature.defaultAction is { } action)
            Dress(action, Has("e_unit_attack1") ? "e_unit_attack1" : "e_unit_attack");
        var specials = creature.specialActions ?? [];
        // An empty slot is skipped but keeps its number: the ability at index 2 looks for
        // e_unit_special3, then e_unit_special_3, and otherwise gets e_unit_special.
        for (var i = 0; i < specials.Length; i++)
            if (specials[i] is { } special)
                Dress(special, ClipOfSpecial(i));
        // Has to come after the default and special actions. Theirs are set by then, so the null
        // check leaves only the others.
        foreach (var extra in creature.gameObject.GetComponentsInChildren<CreatureAction>(includeInactive: true))
            if (extra.actionAnimation == null)
                DressExtra(extra);
        EffectDresser.Dress(creature.gameObject);
    }

    /// <summary>What others set off: a blow out of turn, or something that happens to its body.</summary>
    private void DressExtra(CreatureAction action)
    {
        action.actionAnimationEvent = Choreography.Act;
        var effect = action.look?.effect ?? (action is ActionChestBase ? "coins" : EffectDresser.FindEffect(action));
        var stage = On(action);
        // Except for a melee blow, no clip is played that could raise the event, so After raises
        // it at once.
        action.actionAnimation = action is ActionMelee
            ? Strike(action, "e_unit_attack")
            : stage.After(0, Choreography.Act).When(Choreography.Act, stage.Effect(effect)).Build(Choreography.Act);
    }

    /// <summary>
    /// The renderer is added before Momentum, which needs a reference to it.
    /// </summary>
    private void AddPicture()
    {
        var root = creature.gameObject;
        var clip = root.AddComponent<ClipRenderer>(
            it => (it.scale, it.offset) = (BattleArt.FigureScale, new Vector2(0, BattleArt.Feet)));
        root.AddComponent<SwfClipOpacity>();
        creature.clipController = root.AddComponent<ClipController>(it => it.playAutomatically = false);
        creature.momentum = root.AddComponent<Momentum>(
            it => (it.clip, it.hitSound, it.enabled) = (clip, body.hitSound, false));
    }

    /// <summary>Heavy creatures take longer steps, but fewer.</summary>
    private void NameClips()
    {
        (creature.moveSpeed, creature.moveFps) = (body.pace, 30 * body.pace / StrideSpeed);
        (creature.idleAnimation, creature.rareAnimation) = ("e_unit_idle", "e_unit_rare");
        (creature.rareInterval, creature.rareDelta) = (9, 0.5f);
        (creature.moveStartAnimation, creature.moveAnimation, creature.moveEndAnimation) =
            ("e_unit_moveStart", "e_unit_move", "e_unit_moveEnd");
        (creature.damagedAnimation, creature.deathAnimation, creature.deadAnimation) =
            ("e_unit_damage", "e_unit_die", "e_unit_dead");
        creature.cheerAnimation = "e_unit_cheer";
    }

    private bool Has(string clip) => figure?.FindClipAsset(clip) is not null;

    /// <summary>Creatures with several abilities have a clip for each, under one of these names.</summary>
    private string ClipOfSpecial(int index) =>
        Array.Find([$"e_unit_special{index + 1}", $"e_unit_special_{index + 1}"], Has) ?? "e_unit_special";

    private void Dress(CreatureAction action, string clip)
    {
        // An empty look takes the place of a missing one, so the builders can read its fields
        // without null checks.
        var look = action.look ?? new ActionLook();
        clip = look.clip.IfEmpty(clip);
        action.actionAnimationEvent = Choreography.Act;
        action.actionAnimation = Animate(action, clip, look);
        // Shooters get a blow as a second animation. It doesn't use the clip from the look, which
        // belongs to the shot.
        if (action is ActionRanged ranged)
            ranged.proximityAnimation = StrikeOnce(ranged, Has("e_unit_attack_2") ? "e_unit_attack_2" : "e_unit_attack");
    }

    /// <summary>
    /// Every call gives a new, empty stage, so a builder has to keep one and use it up to Build.
    /// </summary>
    private Choreography On(CreatureAction action) => new(action.transform);

    /// <summary>
    /// The first case that fits wins. A teleport flies if the figure has a takeoff clip, leaps if
    /// its clip has the label "jump", and otherwise vanishes, so the plain case must stay behind
    /// the two with conditions. Kinds that aren't listed are cast.
    /// </summary>
    private AnimationBase Animate(CreatureAction action, string clip, ActionLook look) => action switch
    {
        ActionMelee => Strike(action, clip),
        ActionRangedButcher => Hook(action),
        ActionRangedCharged charged => ShootCharged(charged, clip, look),
        ActionRanged or ActionWaveSplash => Shoot(action, clip, look),
        ActionLightningBolt lightning => Strike(lightning, clip),
        ActionTargetedChampion => Charge(action, clip),
        ActionTargetedBarbarian => Leap(action, clip, "earth_hit"),
        ActionTeleportBase when Has("e_unit_special_takeoff") => Fly(action),
        ActionTeleportBase when HasLabel(clip, "jump") => Leap(action, clip, "dust"),
        ActionTeleportBase => Vanish(action),
        ActionBuffMass mass => CastOnMany(mass, clip, look),
        ActionArea area => Bombard(area, clip, look),
        _ => Cast(action, clip, look),
    };

    /// <summary>
    /// Looks only at the first sequence of the clip, and is false when the figure, the clip or the
    /// sequence is missing.
    /// </summary>
    private bool HasLabel(string clip, string label) =>
        figure?.FindClipAsset(clip) is { asset.sequences: [var sequence, ..] }
        && sequence.frames.Any(frame => frame.labels.Contains(label));

    /// <summary>Who can shoot several times in a clip still strikes but once.</summary>
    private AnimationBase StrikeOnce(CreatureAction action, string clip) =>
        Strike(action, clip, HasLabel(clip, "act2") ? "act2" : Choreography.Act);

    /// <summary>
    /// Lunge, sound, effect and outcome all hang on the given moment. Build passes it on as "act",
    /// so the action can listen for "act" even when the clip's label is "act2".
    /// </summary>
    private AnimationBase Strike(CreatureAction action, string clip, string moment = Choreography.Act)
    {
        var stage = On(action);
        return stage
            .Start(stage.Clip(clip, new CreatureAnimationSoundEvent(blow.swingSound, 0.15f)))
            .Start(stage.Lunge(moment))
            .When(moment, stage.Sound(blow.hitSound))
            .When(moment, stage.Effect(blow.effect))
            .Build(moment);
    }

    private Shot ShotOf(ActionLook look) => look.shot != "" ? Shot.Named(look.shot) : Shot.Of(figure);

    /// <summary>Musicians and others with several shots in a clip have a label for each of them.</summary>
    private AnimationBase Shoot(CreatureAction action, string clip, ActionLook look, string[]? labels = null)
    {
        var shot = ShotOf(look);
        var stage = On(action);
        stage.Start(stage.Clip(clip));
        // Labels from the caller go first. Otherwise a clip with "act2" must have "act1" too and
        // throws twice; other clips throw once, at "act".
        foreach (var label in labels ?? (HasLabel(clip, "act2") ? ["act1", "act2"] : [Choreography.Act]))
            stage.Throw(shot, label);
        return stage.BuildShot(shot);
    }

    private AnimationBase ShootCharged(ActionRangedCharged action, string clip, ActionLook look)
    {
        action.chargedAnimation = Shoot(action, "e_unit_attack_3", look, ["!fire1", "!fire2", "!fire3"]);
        return Shoot(action, clip, look);
    }

    private AnimationBase Strike(ActionLightningBolt action, string clip)
    {
        var bolt = Shot.Named("lightning");
        // Each further jump is a copy without a clip of its own, so After has to raise "struck" at
        // once to send the bolt off.
        action.chainLightningPrototype = Choreography.ForEach(
            "bolt", jump => jump.After(0, "struck").Throw(bolt, "struck").BuildShot(bolt));
        var stage = On(action);
        return stage.Start(stage.Clip(clip)).Throw(bolt).BuildShot(bolt);
    }

    private AnimationBase Hook(CreatureAction action)
    {
        // Takes effect at "pull", which Build passes on as "act", the event that the action
        // listens for.
        var stage = On(action);
        return stage.Start(stage.Clip("e_unit_special_in")).ThrowHook(0.48f, "e_unit_special_out").Build("pull");
    }

    private AnimationBase Charge(CreatureAction action, string clip)
    {
        var stage = On(action);
        // A looping clip is the run itself, so the blow needs another one. A clip that ends is the
        // blow, and the run is e_unit_move. In both cases e_unit_special_1 is preferred for the
        // blow.
        var isRun = figure?.FindClipAsset(clip) is { loopMode: ClipLoopMode.Loop };
        var blowClip = Has("e_unit_special_1") ? "e_unit_special_1" : isRun ? "e_unit_attack" : clip;
        // Run raises "met" when somebody is there, and the blow clip that follows brings "act".
        // Otherwise it raises "stopped", which is also given to Build: with no blow to bring
        // "act", the action would go on waiting.
        return stage
            .Start(stage.Clip(isRun ? clip : "e_unit_move", new CreatureAnimationSoundEvent("hoof_charge")))
            .Start(stage.Run("met", "stopped"))
            .When("met", stage.Clip(blowClip)).When("met", stage.Lunge())
            .When("stopped", stage.Clip("e_unit_moveEnd"))
            .When(Choreography.Act, stage.Sound(blow.hitSound))
            .When(Choreography.Act, stage.Effect(blow.effect, 1.2f))
            .Build(Choreography.Act, "stopped");
    }

    private AnimationBase Leap(CreatureAction action, string clip, string effect)
    {
        var stage = On(action);
        return stage.Start(stage.Clip(clip, new CreatureAnimationSoundEvent("takeoff", 0.25f)))
            .When("jump", stage.Leap("land"))
            .When(Choreography.Act, stage.Sound("land"))
            .When(Choreography.Act, stage.Effect(effect))
            .Build(Choreography.Act);
    }

    /// <summary>Over everybody's heads; some strike whom they pass.</summary>
    private AnimationBase Fly(CreatureAction action)
    {
        // The takeoff clip raises "up", which starts the flight; arrival raises "there", which
        // starts the landing, and that brings "act". Both "passed" and "act" reach the action as
        // "act", so it is told about each enemy on the way and about the landing.
        var stage = On(action);
        return stage.Start(stage.Clip("e_unit_special_takeoff", new CreatureAnimationSoundEvent("takeoff", 0.4f)))
            .When("up", stage.Clip("e_unit_special_idle")).When("up", stage.RunOver("passed", "there"))
            .When("there", stage.Clip("e_unit_special_landing"))
            .When(Choreography.Act, stage.Sound("land"))
            .When(Choreography.Act, stage.Effect(action is ActionTeleportWave ? "fire_wave" : "dust", 1.3f))
            .Build("passed", Choreography.Act);
    }

    private AnimationBase Vanish(CreatureAction action)
    {
        // The outcome comes at "act", and "!act" starts the second clip. Both clip names are
        // fixed, so a clip from the look has no influence here.
        var stage = On(action);
        return stage.Start(stage.Clip("e_unit_teleport_in"))
            .When(Choreography.Act, stage.Sound("spell_darkness_teleport"))
            .When(Choreography.Act, stage.Effect("teleport"))
            .When("!act", stage.Clip("e_unit_teleport_out"))
            .Build(Choreography.Act);
    }

    private AnimationBase CastOnMany(ActionBuffMass action, string clip, ActionLook look)
    {
        // The picture isn't part of the returned chain, which has only clip and sound. It is a
        // template for each target, triggered by "act".
        var effect = look.effect.IfEmpty(EffectDresser.FindEffect(action));
        (action.perTargetAnimation, action.perTargetAnimationTrigger) =
            (Choreography.EffectForEach(effect), Choreography.Act);
        return Call(action, clip, look.sound.IfEmpty(EffectDresser.SoundOf(effect)));
    }

    private AnimationBase Bombard(ActionArea action, string clip, ActionLook look)
    {
        (action.perTargetAnimation, action.perTargetAnimationTrigger) =
            (Choreography.EffectForEach(look.effect.IfEmpty("explosion")), Choreography.Act);
        return Call(action, clip, look.sound.IfEmpty("explosion"));
    }

    private AnimationBase Call(CreatureAction action, string clip, string sound)
    {
        var stage = On(action);
        return stage.Start(stage.Clip(clip)).When(Choreography.Act, stage.Sound(sound)).Build(Choreography.Act);
    }

    private AnimationBase Cast(CreatureAction action, string clip, ActionLook look)
    {
        var stage = On(action);
        // Unless data names a sound, it follows from the effect that was finally chosen, so
        // another effect in the data also changes the sound.
        var effect = look.effect.IfEmpty(EffectDresser.FindEffect(action));
        return stage.Start(stage.Clip(clip))
            .When(Choreography.Act, stage.Sound(look.sound.IfEmpty(EffectDresser.SoundOf(effect))))
            .When(Choreography.Act, stage.Effect(effect))
            .Build(Choreography.Act);
    }
}
