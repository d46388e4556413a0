using Hexbanner.Studio.World;
using SkiaSharp;

namespace Hexbanner.Studio.Tests;

public class LandTests
{
    private static readonly Chart Island = Chart.Islands().First();

    private static int Difference(SKColor a, SKColor b) => Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue);

    [Fact]
    public void MapSheetsFitTogetherExactly()
    {
        var land = new Land(Island);

        using SKBitmap left = land.Draw(0, 403, 1), right = land.Draw(400, 300, 1);

        Assert.InRange(Enumerable.Range(0, left.Height).Average(y => Difference(left.GetPixel(401, y), right.GetPixel(1, y))), 0, 1);
    }

    [Fact]
    public void AClearingMovesWithItsNode()
    {
        var (from, to) = (Island.Spots[60].At, new SKPoint(640, 330));
        var moved = Island with { Spots = Island.Spots.ConvertAll(s => s.At == from ? s with { At = to } : s) };

        using SKBitmap before = new Land(Island).Draw(0, Island.Width, 1), after = new Land(moved).Draw(0, Island.Width, 1);

        var clearing = before.GetPixel((int)from.X + 14, (int)from.Y);
        Assert.InRange(Difference(clearing, before.GetPixel((int)to.X, (int)to.Y)), 100, 765);
        Assert.InRange(Difference(clearing, after.GetPixel((int)to.X, (int)to.Y)), 0, 50);
    }
}
