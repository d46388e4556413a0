namespace Hexbanner.Tests;

public class CheckTests : GameTest
{
    public static TheoryData<string> Names =>
        [.. Check.FindAll(typeof(Startup).Assembly).Select(check => check.name).Where(name => name != LayoutCheck.Name)];

    /// <summary>The same as "Workbench check", but for the layout, which has a test for each example.</summary>
    [Theory]
    [MemberData(nameof(Names))]
    public void ACheckReportsNoErrors(string name) =>
        Assert.Equal("", string.Join("\n", Check.FindAll(typeof(Startup).Assembly).Single(check => check.name == name).Run()));
}
