/*
 * Assembles the prefab that the battle script is created from, by adding an animation to its spell
 * and a preroll to announce the first strike. Show plays the preroll alone, without a battle.
 */
namespace Hexbanner;

public sealed partial class ArmageddonBattleScript
{
    private const string Meteor = "fire_rain";

    /// <summary>The damage and timing come from the data. This template adds the visual effects.</summary>
    [Template("Prefabs/Armageddon")]
    private static ArmageddonBattleScript Template()
    {
        // Works on a copy, so the loaded template stays unchanged.
        var it = Instantiate(Templates.Load<ArmageddonBattleScript>("BattleScripts/Armageddon")!);
        var spell = (AnimatedActionBase)it._armageddonSpell;
        spell.name = it.name;
        var stage = new AnimationBuilder(spell.transform);
        spell.actionAnimation = stage.Start(stage.Effect(Meteor, 1.6f)).Start(stage.Sound("spell_fire_rain"))
            .After(0.5f, AnimationBuilder.Act).When(AnimationBuilder.Act, stage.Sound("explosion")).Build();
        // Must be the marker used in the animation above, which comes 0.5 after the effect starts
        // and also triggers the explosion sound.
        spell.actionAnimationEvent = AnimationBuilder.Act;
        it._prerollPrototype = Templates.Of(BuildPreroll);
        return it;
    }

    /// <summary>Meteors that fall on the whole field.</summary>
    private static GameObject BuildPreroll()
    {
        // Strike waits until the preroll is destroyed, so the notice must have a limited life or
        // the battle would never go on.
        var (root, life) = FieldNotice.Add(Localization.GetMessage("Spells.Armageddon.Title"), seconds: 2.6f);
        var at = root.transform;
        Vector2[] places = [new(-300, 60), new(240, -120), new(-60, 140), new(330, 90), new(-210, -150), new(60, -30)];
        for (var i = 0; i < places.Length; i++)
        {
            var meteor = Kit.Sprite(at, "", places[i].X, places[i].Y, bundle: BattleArt.Effects);
            // The six meteors start from 0.1 to 0.1 + 5 * 0.25 = 1.35, before the notice's 2.6
            // seconds are over.
            life.Call(0.1f + i * 0.25f, () => meteor.Play(Meteor));
        }
        var sound = new AnimationBuilder(at).Sound("spell_fire_rain");
        life.Call(0, sound.Play);
        return root;
    }

    [Example("armageddon")]
    private static void Show()
    {
        ExampleGround.Show();
        Instantiate(Templates.Load<ArmageddonBattleScript>("Prefabs/Armageddon")!._prerollPrototype!).SetActive(true);
    }
}
