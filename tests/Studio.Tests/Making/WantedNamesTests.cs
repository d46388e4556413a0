namespace Hexbanner.Studio.Tests;

public class WantedNamesTests
{
    [Fact]
    public void EveryNameForWhichTheGameAsksHasItsPicture()
    {
        Bake.Run(Places.Content, ContentStore.OfUser);

        Assert.Empty(WantedNames.Missing(Places.Content));
    }
}
