namespace Hexbanner.Studio;

/// <summary>The city: its two background layers and the bundle of its buildings and animations.</summary>
public sealed class CityMaker : Maker
{
    private const int Quality = 90;
    private static readonly string[] Atlases = ["CityBuildings", "CityLife"];

    public override string[] Sources => ImageSources.All;

    public override IEnumerable<Action> Jobs(Output output) =>
    [
        () => Write(output, "city_back.jpg", CityScene.Back.Image, SKEncodedImageFormat.Jpeg),
        () => Write(output, "city_front.png", CityScene.CutFront(), SKEncodedImageFormat.Png),
        () => SpriteAtlas.Write(output, $"SpriteBundles/Atlases/{Atlases[0]}", [.. Buildings()], CityScene.Scale),
        () => SpriteAtlas.Write(output, $"SpriteBundles/Atlases/{Atlases[1]}", CityLife.All, CityScene.Scale),
        () => output.WriteJson("SpriteBundles/CityBuildings.json", new { AtlasNames = Atlases }),
    ];

    private static IEnumerable<Animation> Buildings() =>
        CityScene.Buttons.Select(b => b.Sprite(locked: false))
            .Concat(CityScene.Buttons.Where(b => b.CanLock).Select(b => b.Sprite(locked: true)))
            .Select(sprite => new Animation(sprite.Name, [sprite]));

    private static void Write(Output output, string file, SKImage image, SKEncodedImageFormat format)
    {
        using var data = image.Encode(format, Quality);
        output.Write($"Backdrops/{file}", data.ToArray());
    }
}
