namespace Hexbanner.Studio.Tests;

public class WantedNamesTests
{
    [Fact]
    public void EveryImageUsedByTheGameExists()
    {
        Bake.Run(StudioPaths.Content, ContentStore.OfUser);

        Assert.Empty(WantedNames.Missing(StudioPaths.Content));
    }
}
