/*
 * Writes small atlases to a temporary folder and checks the texture and the JSON against each
 * other, as a reader of both would use them. Each test has its own folder, because xUnit creates a
 * new instance per test.
 */
using System.Text.Json.Nodes;
using SkiaSharp;

namespace Hexbanner.Studio.Tests;

public class SpriteAtlasTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("atlas").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    private static Sprite Plain(string name, int width, int height, SKColor colour) =>
        new(name, width, height, canvas => canvas.Clear(colour));

    [Fact]
    public void TextureCoordinatesStartAtTheLowerLeftCorner()
    {
        SKColor[] colours = [SKColors.Red, SKColors.Lime, SKColors.Blue];
        // The sizes are 30x40, 50x30 and 70x20, so swapped or misplaced areas are likely to hit a
        // wrong colour.
        var sprites = colours.Select((c, i) => new Animation($"{i}", [Plain($"{i}", 30 + 20 * i, 40 - 10 * i, c)])).ToList();

        SpriteAtlas.Write(new Output(folder), "atlas", sprites, 1.5f);

        using var texture = SKBitmap.Decode(Path.Combine(folder, "atlas.png"));
        var written = JsonNode.Parse(File.ReadAllText(Path.Combine(folder, "atlas.json")))!["sprites"]!.AsArray();
        for (var i = 0; i < colours.Length; i++)
        {
            float Uv(string side) => (float)written[i]!["uvArea"]![side]!;
            // Samples the middle column, just inside the lower and upper edges. Bitmap rows count
            // from the top, so y is flipped: with y 0.25 and height 0.5 in a texture 100 high, the
            // rows are 74 and 26.
            var x = (int)((Uv("x") + Uv("width") / 2) * texture.Width);
            Assert.Equal(colours[i], texture.GetPixel(x, (int)((1 - Uv("y")) * texture.Height) - 1));
            Assert.Equal(colours[i], texture.GetPixel(x, (int)((1 - Uv("y") - Uv("height")) * texture.Height) + 1));
            // The width stays in the sprite's own units, despite the scale of 1.5.
            Assert.Equal(30 + 20 * i, (float)written[i]!["spriteArea"]!["width"]!);
        }
    }

    [Fact]
    public void TheSizeOfANineSliceSpriteExcludesItsShadow()
    {
        var panel = SpriteFile.Read(new RecipeLine("sprites.txt", 1, "back panel paper 100x80")).Single();

        SpriteAtlas.Write(new Output(folder), "panel", [new Animation("back", [panel])], 1);

        var atlas = JsonNode.Parse(File.ReadAllText(Path.Combine(folder, "panel.json")))!;
        var (area, trim) = (atlas["sprites"]![0]!["spriteArea"]!, atlas["spriteNineSlice"]![0]!["trim"]!);
        // Area plus trims must give the recipe's 100x80, so an area 108 wide needs side trims that
        // add up to -8.
        Assert.Equal(100, (float)area["width"]! + (float)trim["left"]! + (float)trim["right"]!);
        Assert.Equal(80, (float)area["height"]! + (float)trim["top"]! + (float)trim["bottom"]!);
    }
}
