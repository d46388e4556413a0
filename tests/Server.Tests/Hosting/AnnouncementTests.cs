/*
 * Writes announcement.json into a temporary folder and asks for it as a client does, to check that
 * a player sees each announcement until he has confirmed it, and that a broken file only leads to
 * an entry in the log. The server logs into a list, so that tests can count the errors. Each test
 * gets its own folder, server and player.
 */
namespace Hexbanner.Server.Tests;

/// <summary>The file with the operator's announcement.</summary>
public sealed class AnnouncementTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("hexbanner-server-").FullName;
    private readonly List<string> errors = [];
    private readonly GameServer server;
    private readonly TestPlayer player;

    public AnnouncementTests()
    {
        server = new(new Database(null), new TestClock(), seed: new byte[16]) { Folder = folder, Log = errors.Add, PasswordIterations = 1 };
        player = new(server, 1);
    }

    public void Dispose()
    {
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    private void Announce(string text, int day, int year = 2026)
    {
        var path = Path.Combine(folder, "announcement.json");
        File.WriteAllText(path, text);
        // The date is set by hand because two files written in quick succession could have nearly
        // the same one, and a test must be able to tell the second announcement from the first.
        File.SetLastWriteTimeUtc(path, new DateTime(year, 5, day, 0, 0, 0, DateTimeKind.Utc));
    }

    /// <summary>Opens a screen like the client, and returns the text that it shows.</summary>
    private string? OpenScreen(int shows = 0)
    {
        // The status gives only the number of a message, and below 1 there is none. So null means
        // that nothing was announced, and "" that a number was announced but its text is gone.
        player.Ask("getStatus");
        var message = player.Status.Object("informing").Int("message");
        return message < 1 ? null : player.Ask("describeRemoteMessage", ("id", message), ("shows", shows)).Object("data").String("text") ?? "";
    }

    /// <summary>Since 2038, the seconds of Unix need more than 31 bits.</summary>
    [Theory]
    [InlineData(2026)]
    [InlineData(2040)]
    public void EachAnnouncementIsShownOnce(int year)
    {
        Assert.Null(OpenScreen());
        Announce("""{"en": {"text": "The fair opens.", "button": "Hooray"}}""", day: 1, year);
        Assert.Equal("The fair opens.", OpenScreen());
        // Reporting one show confirms the message: this reply has no text any more, and the next
        // status has no number.
        Assert.Equal("", OpenScreen(shows: 1));
        Assert.Null(OpenScreen());
        Announce("""{"en": {"text": "The fair closes.", "button": "Oh"}}""", day: 2, year);
        Assert.Equal("The fair closes.", OpenScreen());
        Assert.Empty(errors);
    }

    [Theory]
    [InlineData("""{"en": {"text": "The fair""")]
    [InlineData("""{"en": {"text": "The fair opens."}}""")]
    public void AnInvalidFileIsReportedAndDoesNotDisturbPlayers(string text)
    {
        Announce(text, day: 1);
        // The file is read only when its text is requested, so the number still arrives once.
        // After the failure it is no longer offered, and the error isn't repeated.
        Assert.Equal("", OpenScreen());
        Assert.Contains("announcement.json", Assert.Single(errors), StringComparison.Ordinal);
        Assert.Null(OpenScreen());
    }
}
