namespace Hexbanner.Server.Tests;

/// <summary>A new world in memory, which draws the same random numbers in every run. An error in its log fails the test.</summary>
public abstract class ServerTest : IDisposable
{
    private readonly List<string> errors = [];

    protected ServerTest()
    {
        Server = new(new Database(null), Clock, seed: new byte[16]) { Log = errors.Add, PasswordIterations = 1 };
    }

    protected TestClock Clock { get; } = new();
    protected GameServer Server { get; }

    /// <summary>A guest who has just begun a game.</summary>
    protected TestPlayer Join(int level = 1) => new(Server, level);

    /// <summary>The errors so far, which then no longer fail the test.</summary>
    protected string TakeErrors()
    {
        var taken = string.Join("\n", errors);
        errors.Clear();
        return taken;
    }

    public virtual void Dispose()
    {
        Server.Dispose();
        GC.SuppressFinalize(this);
        Assert.Empty(errors);
    }
}
