namespace Hexbanner.Server.Tests;

/// <summary>Stands still until a test moves it on.</summary>
public sealed class TestClock : TimeProvider
{
    private DateTimeOffset now = new(2026, 3, 2, 12, 0, 0, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => now;

    public void Skip(TimeSpan time) => now += time;
}
