namespace Hexbanner.Studio;

/// <summary>
/// Backgrounds: battlefields, the city's and the map's landscape, comics and loading screens. They are large enough for the
/// widest window.
/// </summary>
public sealed class BackdropMaker : Maker
{
    private const int Quality = 88;

    public override string[] Sources => [.. ImageSources.All, "World", "recipes/world"];

    public override IEnumerable<Action> Jobs(Output output) =>
    [
        .. Scenes.Names.Select(name => (Action)(() => Write(output, name))),
        () => output.WriteJson(
            "Backdrops/names.json", new { Names = Battlefields.Aliases, Battlefields.TileLines, City = CityScene.Places }),
    ];

    private static void Write(Output output, string name)
    {
        using var picture = Scenes.Draw(name, 1.5f);
        using var data = picture.Encode(SKEncodedImageFormat.Jpeg, Quality);
        output.Write($"Backdrops/{name}.jpg", data.ToArray());
    }
}
