namespace Hexbanner;

/// <summary>
/// Gives a creature its figure, sounds and the animations of its abilities. All follows from the names of its clips, from
/// what the figure is and holds, and from the kind of each ability; what data says under "look" goes first.
/// </summary>
internal sealed class CreatureDresser(CreatureClip creature, CreatureSwf? figure)
{
    private readonly Blow blow = Blow.Of(figure);
    private readonly Body body = Body.Of(figure);

    public static void Dress(CreatureClip creature) =>
        new CreatureDresser(creature, CreatureSwf.Find(creature.gameObject.name)).Dress();

    private void Dress()
    {
        AddPicture();
        NameClips();
        (creature.deathSound, creature.moveStartSound) = (body.deathSound, body.stepSound);
        if (creature.defaultAction is { } action)
            Dress(action, Has("e_unit_attack1") ? "e_unit_attack1" : "e_unit_attack");
        var specials = creature.specialActions ?? [];
        for (var i = 0; i < specials.Length; i++)
            if (specials[i] is { } special)
                Dress(special, ClipOfSpecial(i));
        EffectDresser.Dress(creature.gameObject);
    }

    private void AddPicture()
    {
        var root = creature.gameObject;
        var clip = root.AddComponent<ClipRenderer>(
            it => (it.scale, it.offset) = (BattleArt.FigureScale, new Vector2(0, BattleArt.Feet)));
        root.AddComponent<SwfClipOpacity>();
        creature.clipController = root.AddComponent<ClipController>(it => it.playAutomatically = false);
        creature.flinch = root.AddComponent<Flinch>(it => (it.clip, it.hitSound, it.enabled) = (clip, body.hitSound, false));
    }

    private void NameClips()
    {
        (creature.idleAnimation, creature.rareAnimation) = ("e_unit_idle", "e_unit_rare");
        (creature.rareInterval, creature.rareDelta) = (9, 0.5f);
        (creature.moveStartAnimation, creature.moveAnimation, creature.moveEndAnimation) =
            ("e_unit_moveStart", "e_unit_move", "e_unit_moveEnd");
        (creature.damagedAnimation, creature.deathAnimation, creature.deadAnimation) =
            ("e_unit_damage", "e_unit_die", "e_unit_dead");
    }

    private bool Has(string clip) => figure?.FindClipAsset(clip) is not null;

    /// <summary>Creatures with several abilities have a clip for each, under one of these names.</summary>
    private string ClipOfSpecial(int index) =>
        Array.Find([$"e_unit_special{index + 1}", $"e_unit_special_{index + 1}"], Has) ?? "e_unit_special";

    private void Dress(CreatureAction action, string clip)
    {
        var look = action.look ?? new ActionLook();
        clip = look.clip.IfEmpty(clip);
        action.actionAnimationEvent = Choreography.Act;
        action.actionAnimation = Animate(action, clip, look);
        if (action is ActionRanged ranged)
            ranged.proximityAnimation = Strike(ranged, Has("e_unit_attack_2") ? "e_unit_attack_2" : "e_unit_attack");
    }

    private Choreography On(CreatureAction action) => new(action.transform);

    private AnimationBase Animate(CreatureAction action, string clip, ActionLook look) => action switch
    {
        ActionMelee => Strike(action, clip),
        ActionRanged or ActionWaveSplash or ActionLightningBolt => Shoot(action, clip, look),
        _ => Cast(action, clip, look),
    };

    private AnimationBase Strike(CreatureAction action, string clip)
    {
        var stage = On(action);
        return stage
            .Start(stage.Clip(clip, new CreatureAnimationSoundEvent(blow.swingSound, 0.15f)))
            .When(Choreography.Act, stage.Sound(blow.hitSound))
            .When(Choreography.Act, stage.Effect(blow.effect))
            .Build();
    }

    private AnimationBase Shoot(CreatureAction action, string clip, ActionLook look)
    {
        var shot = look.shot != "" ? Shot.Named(look.shot) : Shot.Of(figure);
        var stage = On(action);
        return stage.Start(stage.Clip(clip)).Throw(shot).BuildShot(shot);
    }

    private AnimationBase Cast(CreatureAction action, string clip, ActionLook look)
    {
        var stage = On(action);
        var effect = look.effect.IfEmpty(EffectDresser.FindEffect(action));
        return stage.Start(stage.Clip(clip))
            .When(Choreography.Act, stage.Sound(look.sound.IfEmpty(EffectDresser.SoundOf(effect))))
            .When(Choreography.Act, stage.Effect(effect))
            .Build();
    }
}
