namespace Hexbanner;

public sealed partial class ArmageddonBattleScript
{
    private const string Meteor = "fire_rain";

    /// <summary>The damage and timing come from the data. This template adds the visual effects.</summary>
    [Template("Prefabs/Armageddon")]
    private static ArmageddonBattleScript Template()
    {
        var it = Instantiate(Templates.Load<ArmageddonBattleScript>("BattleScripts/Armageddon")!);
        var spell = (AnimatedActionBase)it._armageddonSpell;
        spell.name = it.name;
        var stage = new AnimationBuilder(spell.transform);
        spell.actionAnimation = stage.Start(stage.Effect(Meteor, 1.6f)).Start(stage.Sound("spell_fire_rain"))
            .After(0.5f, AnimationBuilder.Act).When(AnimationBuilder.Act, stage.Sound("explosion")).Build();
        spell.actionAnimationEvent = AnimationBuilder.Act;
        it._prerollPrototype = Templates.Of(BuildPreroll);
        return it;
    }

    /// <summary>Meteors that fall on the whole field.</summary>
    private static GameObject BuildPreroll()
    {
        var root = new GameObject("ArmageddonPreroll");
        var at = root.transform;
        var node = root.AddComponent<QvOpacityController>();
        var life = root.AddComponent<Timeline>(it => it.playAutomatically = true)
            .Move(value => node.opacity = value, (0, 0), (0.15f, 1), (2.2f, 1), (2.6f, 0))
            .Call(2.6f, () => Destroy(root));
        Vector2[] places = [new(-300, 60), new(240, -120), new(-60, 140), new(330, 90), new(-210, -150), new(60, -30)];
        for (var i = 0; i < places.Length; i++)
        {
            var meteor = Kit.Sprite(at, "", places[i].X, places[i].Y, bundle: BattleArt.Effects);
            life.Call(0.1f + i * 0.25f, () => meteor.Play(Meteor));
        }
        var title = Kit.Group(at, "title", 0, 40, -0.1f);
        Kit.Ribbon(title, Localization.GetMessage("Spells.Armageddon.Title"), 0, 0, 54);
        life.Move(value => title.localScale = new Vector3(value, value, 1), (0, 0.4f), (0.2f, 1.15f), (0.3f, 1));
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
