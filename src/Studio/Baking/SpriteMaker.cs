namespace Hexbanner.Studio;

/// <summary>The interface: a bundle and an atlas of the same name for each section of sprites.txt, and the heads of everybody.</summary>
public sealed class SpriteMaker : Maker
{
    const float Scale = 1.5f; // stays sharp in a window of 1080 lines
    const int HeadSize = 92, FaceSize = 150;

    public override string[] Sources => Pictures.Sources;

    public override IEnumerable<Action> Jobs(Output output) =>
    [
        .. SpriteFile.Load().Select(bundle => (Action)(() => Write(output, bundle.Key, bundle))),
        () => Write(output, "Faces", Creatures.Faces.SelectMany(r => Faces(r.Name))),
        () => Write(output, "Creatures", Creatures.Common.Select(r => Head(r.Name, HeadSize, r.Name))),
        () => Write(output, "Heroes", Creatures.Heroes.Select(r => Head(r.Name, HeadSize, r.Name))),
        () => Gather(output),
    ];

    static void Write(Output output, string bundle, IEnumerable<Sprite> sprites)
    {
        SpriteAtlas.Write(output, $"SpriteBundles/Atlases/{bundle}", [.. sprites.Select(s => new Animation(s.Name, [s]))], Scale);
        output.WriteJson($"SpriteBundles/{bundle}.json", new { AtlasNames = new[] { bundle } });
    }

    static void Gather(Output output)
    {
        foreach (var words in RecipeFiles.Lines("interface/bundles.txt").Select(l => l.Words))
            output.WriteJson($"SpriteBundles/{words[0]}.json", new { AtlasNames = words[1..] });
    }

    static IEnumerable<Sprite> Faces(string who) =>
        new[] { "calm", "happy", "angry" }.Select(face => Head(face == "calm" ? who : $"{who}_{face}", FaceSize, who, face, zoom: .9f));

    static Sprite Head(string name, int size, string who, string face = "calm", float zoom = 1) =>
        new(name, size, size, canvas => Portraits.Draw(canvas, Creatures.Make(who), SKRect.Create(size, size), face, zoom: zoom));
}
