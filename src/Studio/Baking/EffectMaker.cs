namespace Hexbanner.Studio;

/// <summary>
/// Effects and projectiles, an atlas for each. They can be played as sprites (bundle "BattleEffects") and as clips (set "Effects").
/// </summary>
public sealed class EffectMaker : Maker
{
    const float Scale = .8f;   // on the field they are shown at half their size
    const float Strongest = .3f;

    public override string[] Sources => Pictures.Sources;

    public override IEnumerable<Action> Jobs(Output output)
    {
        var effects = Effect.Load();
        return
        [
            .. effects.Select(e => (Action)(() => Write(output, e))),
            () => output.WriteJson("SpriteBundles/BattleEffects.json", new { AtlasNames = effects.Select(e => $"BattleEffects/{e.Name}") }),
            () => output.WriteJson("Effects/names.json", Effect.Aliases()),
        ];
    }

    static void Write(Output output, Effect effect)
    {
        var frames = Enumerable.Range(0, effect.Frames).Select(i => Frame(effect, (i + .5f) / effect.Frames)).ToList();
        var animation = new Animation(effect.Name, frames, effect.Frames / effect.Seconds, effect.Loops)
        {
            Events = effect.Loops ? [] : [("apply", (int)(effect.Frames * Strongest))],
        };
        SpriteAtlas.Write(output, $"SpriteBundles/BattleEffects/{effect.Name}", [animation], Scale, "BattleEffects");
    }

    static Sprite Frame(Effect effect, float time) => new(effect.Name, effect.Size, effect.Size, canvas =>
    {
        canvas.Translate(effect.Size / 2f, effect.Size / 2f);
        effect.Paint(canvas, time);
    });
}
