namespace Hexbanner.Server.Tests;

/// <summary>Runs a server with an in-memory database and a fixed random seed. An error in its log fails the test.</summary>
public abstract class ServerTest : IDisposable
{
    private readonly List<string> errors = [];

    protected ServerTest()
    {
        Server = new(new Database(null), Clock, seed: new byte[16]) { Log = errors.Add, PasswordIterations = 1 };
    }

    protected TestClock Clock { get; } = new();
    protected GameServer Server { get; }

    /// <summary>Creates a player with a new game and a guest account.</summary>
    protected TestPlayer Join(int level = 1) => new(Server, level);

    /// <summary>Creates players who form a clan without AI members. The first one is the leader.</summary>
    protected TestPlayer[] JoinClan(int people)
    {
        TestPlayer[] members = [.. Enumerable.Range(0, people).Select(_ => Join(10))];
        members[0].Ask("createClan", ("name", "Night Larks"), ("language", "en"));
        foreach (var member in members.Skip(1))
            member.Ask("joinClan", ("id", members[0].Status.Object("clans").Int("id")));
        return members;
    }

    /// <summary>Returns the logged errors and clears them, so that they don't fail the test.</summary>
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
