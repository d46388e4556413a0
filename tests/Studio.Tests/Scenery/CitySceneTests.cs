using SkiaSharp;

namespace Hexbanner.Studio.Tests;

public class CitySceneTests
{
    private const float TopBars = 70, OfferBar = 90;

    [Fact]
    public void TapAreasDoNotOverlapEachOtherOrTheBars()
    {
        var free = new SKRect(OfferBar - Scenes.Width / 2f, TopBars, Scenes.Width / 2f, CityScene.Height);
        foreach (var button in CityScene.Buttons)
        {
            Assert.True(free.Contains(button.TapArea), $"{button.Name} is out of reach");
            Assert.True(button.TapArea.Contains(button.Spot("plate") ?? button.At), $"the plate of {button.Name} can't be tapped");
            Assert.Empty(CityScene.Buttons.Where(b => b != button && b.TapArea.IntersectsWith(button.TapArea)).Select(b => b.Name));
        }
    }
}
