namespace Hexbanner.Studio;

/// <summary>
/// Effects and projectiles. Each has an atlas, which can be played as a sprite (bundle "BattleEffects") and as a clip (set
/// "Effects").
/// </summary>
public sealed class EffectMaker : Maker
{
    private const string Folder = "BattleEffects";
    private const float Scale = .8f; // on the field they are shown at half their size
    private const float Strongest = .3f;

    /// <summary>The share of a frame's width in which the picture fades towards each edge.</summary>
    private const float Edge = .12f;

    public override string[] Sources => ImageSources.All;

    public override IEnumerable<Action> Jobs(Output output)
    {
        var effects = Effect.Load();
        return
        [
            .. effects.Select(e => (Action)(() => Write(output, e))),
            () => output.WriteJson(
                $"SpriteBundles/{Folder}.json", new { AtlasNames = effects.Select(e => $"{Folder}/{e.Name}") }),
            () => output.WriteJson("Effects/names.json", Effect.Aliases()),
            () => WriteSet(output, effects),
        ];
    }

    private static void Write(Output output, Effect effect)
    {
        var frames = Enumerable.Range(0, effect.Frames).Select(i => Frame(effect, (i + .5f) / effect.Frames)).ToList();
        var animation = new Animation(effect.Name, frames, effect.Frames / effect.Seconds, effect.Loops)
        {
            Events = effect.Loops ? [] : [("apply", (int)(effect.Frames * Strongest))],
        };
        var texture = $"SpriteBundles/{Folder}/{effect.Name}";
        WriteFigure(output, effect, texture, SpriteAtlas.Write(output, texture, [animation], Scale, Folder));
    }

    private static Sprite Frame(Effect effect, float time) => new(effect.Name, effect.Size, effect.Size, canvas =>
    {
        canvas.Translate(effect.Size / 2f, effect.Size / 2f);
        effect.Paint(canvas, time);
        if (!effect.Loops)
            FadeEdges(canvas, effect.Size / 2f);
    });

    /// <summary>Whatever flies out of the frame would otherwise end in a straight line.</summary>
    private static void FadeEdges(SKCanvas canvas, float half)
    {
        SKColor full = SKColors.White, none = full.Fade(0);
        foreach (var end in new SKPoint[] { new(half, 0), new(0, half) })
        {
            using var fade = new SKPaint { BlendMode = SKBlendMode.DstIn };
            fade.Shader = SKShader.CreateLinearGradient(
                new(-end.X, -end.Y), end, [none, full, full, none], [0, Edge, 1 - Edge, 1], SKShaderTileMode.Clamp);
            canvas.DrawPaint(fade);
        }
    }

    /// <summary>Writes a figure with one part for each frame, of which only one is visible at a time.</summary>
    private static void WriteFigure(Output output, Effect effect, string texture, SKRectI[] places) =>
        output.WriteJson($"Figures/{Folder}/{effect.Name}.json", new
        {
            Size = 1,
            PixelsPerUnit = Scale,
            Texture = texture,
            Parts = places.Select((p, i) => new
            {
                Name = $"frame{i}",
                Joint = new[] { 0, 0 },
                Face = i.ToString(),
                Place = new[] { p.Left, p.Top, p.Width, p.Height },
                Corner = new[] { -effect.Size / 2f, -effect.Size / 2f },
            }),
            Clips = new[] { FigureFile.Describe(Clip(effect)) },
        });

    private static Clip Clip(Effect effect) =>
        new(
            "play",
            [Motion.OfFrames(effect.Frames, effect.Seconds, effect.Loops, effect.Loops ? null : (Strongest, "apply"))]);

    private static void WriteSet(Output output, List<Effect> effects)
    {
        var clips = effects.ToDictionary(e => e.Name, Clip);
        var names = effects.Select(e => (Name: e.Name, Effect: e.Name))
            .Concat(Effect.Aliases().Where(a => !a.Key.Contains('/')).Select(a => (Name: a.Key, Effect: a.Value)));
        FigureFile.WriteSet(output, "Effects", names.Select(n => (n.Name, $"{Folder}/{n.Effect}", clips[n.Effect])));
    }
}
