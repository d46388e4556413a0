namespace Hexbanner.Server.Tests;

/// <summary>A clock that only moves when a test advances it.</summary>
public sealed class TestClock : TimeProvider
{
    private DateTimeOffset now = new(2026, 3, 2, 12, 0, 0, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => now;

    public void Skip(TimeSpan time) => now += time;
}
