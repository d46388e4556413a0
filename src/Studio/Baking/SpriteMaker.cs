namespace Hexbanner.Studio;

/// <summary>
/// The user interface: a bundle and an atlas with the same name for each bundle in recipes/interface/sprites, and all portraits.
/// </summary>
public sealed class SpriteMaker : Maker
{
    private const float Scale = 1.5f; // stays sharp in a window of 1080 lines
    private const float LargeScale = 2.25f; // for what some windows show larger than it is
    private const int HeadSize = 92, FaceSize = 150;
    private const float Corner = .12f; // heads lie in frames with round corners

    private static readonly HashSet<string> Enlarged = ["Creatures", "Heroes", "Items", "ItemResources", "Spells"];

    public override string[] Sources => [.. ImageSources.All, "recipes/interface"];

    /// <summary>References are only resolved when a sprite is painted, so each one is painted on an empty canvas.</summary>
    public override IEnumerable<Action> Checks() => SpriteFile.Load().SelectMany(bundle => bundle).Select(sprite => (Action)(() =>
    {
        using var nothing = new SKNoDrawCanvas(sprite.Width, sprite.Height);
        sprite.Paint(nothing);
    }));

    public override IEnumerable<Action> Jobs(Output output)
    {
        var atlases = SpriteFile.Load().ToDictionary(b => b.Key, b => (IEnumerable<Sprite>)b);
        atlases.Add("Creatures", Creatures.Common.Select(r => Head(r.Name, HeadSize, r.Name)));
        atlases.Add("Heroes", Creatures.Heroes.Select(r => Head(r.Name, HeadSize, r.Name)));
        return
        [
            .. atlases.Select(a => (Action)(() => Write(output, $"Atlases/{a.Key}", a.Value))),
            .. Creatures.Faces.Select(r => (Action)(() => Write(output, $"Faces/{r.Name}", Faces(r.Name), "Faces"))),
            () => WriteBundles(output, atlases.Keys),
            () => output.WriteJson(
                "SpriteBundles/Faces.json", new { AtlasNames = Creatures.Faces.Select(r => $"Faces/{r.Name}") }),
        ];
    }

    private static void Write(Output output, string atlas, IEnumerable<Sprite> sprites, string? folder = null) =>
        SpriteAtlas.Write(output, $"SpriteBundles/{atlas}", [.. sprites.Select(s => new Animation(s.Name, [s]))],
            Enlarged.Contains(atlas[(atlas.IndexOf('/') + 1)..]) ? LargeScale : Scale, folder);

    /// <summary>Each atlas becomes a bundle of its own, unless bundles.txt defines others.</summary>
    private static void WriteBundles(Output output, IEnumerable<string> atlases)
    {
        var bundles = atlases.ToDictionary(atlas => atlas, atlas => new[] { atlas });
        foreach (var line in RecipeFiles.Lines("interface/bundles.txt"))
            bundles[line.Words[0]] = line.Read(
                () => line.Words[1..].Select(a => atlases.Contains(a) ? a : throw RecipeError.Unknown("atlas", a, atlases)).ToArray(),
                "bundle atlas atlas ...");
        foreach (var (name, names) in bundles)
            output.WriteJson($"SpriteBundles/{name}.json", new { AtlasNames = names });
    }

    private static IEnumerable<Sprite> Faces(string who) =>
        new[] { "calm", "happy", "angry" }.Select(
            face => Head(face == "calm" ? who : $"{who}_{face}", FaceSize, who, face, zoom: .9f));

    internal static Sprite Head(string name, int size, string who, string face = "calm", float zoom = 1) =>
        new(name, size, size, canvas =>
        {
            canvas.ClipRoundRect(new SKRoundRect(SKRect.Create(size, size), size * Corner), SKClipOperation.Intersect, true);
            if (Illustrations.Has(who))
                Illustrations.Paint(canvas, who, face);
            else
                Portraits.Draw(canvas, Creatures.Make(who), SKRect.Create(size, size), face, zoom: zoom);
        });
}
