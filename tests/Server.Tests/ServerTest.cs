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

    /// <summary>A new clan of people only; the first one leads it.</summary>
    protected TestPlayer[] JoinClan(int people)
    {
        TestPlayer[] members = [.. Enumerable.Range(0, people).Select(_ => Join(10))];
        members[0].Ask("createClan", ("name", "Night Larks"), ("language", "en"));
        foreach (var member in members.Skip(1))
            member.Ask("joinClan", ("id", members[0].Status.Object("clans").Int("id")));
        return members;
    }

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
