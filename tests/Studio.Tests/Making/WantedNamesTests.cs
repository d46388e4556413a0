namespace Hexbanner.Studio.Tests;

public class WantedNamesTests
{
    [Fact]
    public void EveryImageUsedByTheGameExists()
    {
        Bake.Run(Places.Content, ContentStore.OfUser);

        Assert.Empty(WantedNames.Missing(Places.Content));
    }
}
