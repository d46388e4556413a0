/*
 * Starts hosts and opens data folders in a temporary folder, to check what depends on the system:
 * addresses and certificates, locks, damaged or missing databases, file permissions, letters with
 * passwords, and logs. Tests of the network go through ServerHost and send real requests with
 * Client and Ask. The others open a DataFolder and call the GameServer directly, mostly through a
 * TestPlayer. A folder serves one server at a time, so a test that starts a second one there
 * closes the first before, unless it expects the refusal. The folder is deleted after each test.
 */
using System.Net;
using System.Security.Cryptography;
using Hexbanner.Engine;

namespace Hexbanner.Server.Tests;

using Task = System.Threading.Tasks.Task;

/// <summary>Real sockets and real files: only what can't be tried without them.</summary>
public sealed class HostTests : IDisposable
{
    private static readonly (string, object) email = ("email", "aldwin@hexbanner.example");

    private readonly string folder = Directory.CreateTempSubdirectory("hexbanner-server-").FullName;

    /// <summary>
    /// The database that the tests damage, replace or lock behind the server's back.
    /// </summary>
    private string world => Path.Combine(folder, "world.db");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// Trusts exactly the certificate whose SHA-256 is in the client's settings. The callback alone
    /// decides, so neither issuer nor host name matters. The comparison is exact, so the settings
    /// need the upper-case digits that ToHexString writes. Over plain http it isn't called.
    /// </summary>
    private static HttpClient Client(JObject settings) => new(new SocketsHttpHandler
    {
        UseProxy = false,
        SslOptions = new()
        {
            RemoteCertificateValidationCallback = (_, certificate, _, _) =>
                Convert.ToHexString(SHA256.HashData(certificate!.GetRawCertData())) == settings.String("serverCertificate"),
        },
    });

    private static async Task<JObject> Ask(ServerHost host, string action, HttpContent form)
    {
        using var client = Client(host.ClientSettings);
        using var reply = await client.PostAsync(host.Address + action, form);
        // Errors of the game also come with status 200 and are found in the body; other codes mean
        // that the request itself was refused.
        Assert.Equal(HttpStatusCode.OK, reply.StatusCode);
        return (JObject)JValue.FromJson(await reply.Content.ReadAsStringAsync())!;
    }

    [Theory]
    [InlineData("http://127.0.0.1:0/")]
    [InlineData("https://127.0.0.1:0/")]
    public async Task AnswersAtItsAddressAndKeepsItsSecrets(string address)
    {
        string? id;
        // Port 0 lets the system choose a free one, so requests use host.Address and not the given
        // address. The block ends the host before the next one starts in the same folder.
        await using (var host = await ServerHost.Start(folder, address))
        {
            id = host.ClientSettings.String("serverId");
            using var form = new FormUrlEncodedContent([new("dummy", "")]);
            Assert.Equal(17, (await Ask(host, "config", form)).Object("result").Array("apiVersions")![0].Int());
            // The folder is still in use, and this must be noticed before the second server
            // touches the database.
            var error = await Assert.ThrowsAsync<DataFolderException>(() => ServerHost.Start(folder, address));
            Assert.Contains("Another server", error.Message, StringComparison.Ordinal);
        }
        await using var again = await ServerHost.Start(folder, address);
        Assert.Equal(id, again.ClientSettings.String("serverId"));
    }

    [Fact]
    public async Task RefusesRequestsWithoutAForm()
    {
        await using var host = await ServerHost.Start(folder, ServerHost.AnyLocalPort);
        using var client = Client(host.ClientSettings);
        using var get = await client.GetAsync(host.Address + "config");
        using var text = await client.PostAsync(host.Address + "config", new StringContent("{}"));
        using var many = await client.PostAsync(host.Address + "config", new FormUrlEncodedContent(
            Enumerable.Range(0, 65).Select(i => KeyValuePair.Create($"field{i}", ""))));
        // In this order: a GET, a body that isn't a form, and a form with 65 fields.
        Assert.Equal([405, 400, 400], new[] { get, text, many }.Select(reply => (int)reply.StatusCode));
        // It doesn't read a huge one to its end.
        await Assert.ThrowsAsync<HttpRequestException>(() => client.PostAsync(
            host.Address + "config", new MultipartFormDataContent { { new ByteArrayContent(new byte[10 * RequestHandler.MaxBytes]), "data" } }));
    }

    [Theory]
    [InlineData("http://192.0.2.1/")]
    [InlineData("https://0.0.0.0/")]
    [InlineData("nowhere")]
    public async Task RefusesAnAddressThatIsOpenToListenersOrLeadsNowhere(string address) =>
        await Assert.ThrowsAsync<DataFolderException>(() => ServerHost.Start(folder, address));

    [Fact]
    public async Task APortInUseIsAnError()
    {
        await using var host = await ServerHost.Start(folder, ServerHost.AnyLocalPort);
        // Another folder, so that only the port can be the reason for the error.
        var error = await Assert.ThrowsAsync<DataFolderException>(() => ServerHost.Start(Path.Combine(folder, "other"), host.Address));
        Assert.Contains(host.Address, error.Message, StringComparison.Ordinal);
    }

    /// <summary>The player's device still has what the backup lacks, so his session goes on.</summary>
    [Theory]
    [InlineData("damaged")]
    [InlineData("empty")]
    [InlineData("missing")]
    public void ADamagedDatabaseIsReplacedByItsBackup(string trouble)
    {
        // The number of the parcel that is sent after the backup. sqlite_sequence holds the last
        // number given, here 499,999,999, and the backup knows only that. Counting on from there
        // would give 500,000,000 a second time, so the restored server has to leave a gap.
        const int usedNumber = 500_000_000;
        TestPlayer player, newcomer;
        using (var opened = new DataFolder(folder))
        using (var server = opened.Open(TimeProvider.System))
        {
            player = new TestPlayer(server, 5);
            // The clock was ahead at an earlier start.
            server.Db.Run("insert into sqlite_sequence values ('parcel', ?1)", usedNumber - 1);
            // Level 6, the newcomer and his parcel come later, so the backup has none of them.
            opened.BackUp(server.Db);
            player.Document["level"] = 6;
            player.Save();
            newcomer = new TestPlayer(server, 5);
            SendParcel(server, player);
        }
        Lose(trouble);
        using (var opened = new DataFolder(folder))
        using (var server = opened.Open(TimeProvider.System))
        {
            player.MoveTo(server);
            newcomer.MoveTo(server);
            // His account is in the backup, so his token still works and his save brings the level
            // up to date. The newcomer's account is gone, and his token with it.
            player.Document["level"] = 7;
            player.Save();
            player.Authenticate();
            Assert.Equal(7, player.Document.Int("level"));
            Assert.Equal("invalid_credentials", newcomer.Refused("authenticate", ("token", newcomer.Token)));
            // The client remembers the number of its last parcel.
            SendParcel(server, player);
            Assert.True(player.Ask("getParcels").Array("items")![0].Int("id") > usedNumber);
        }
        // The unusable file is kept under another name, even an empty one; only a missing one
        // leaves nothing to keep.
        Assert.Equal(trouble != "missing", File.Exists(world + ".damaged"));
    }

    private static void SendParcel(GameServer server, TestPlayer player)
    {
        var receiver = Account.Find(server, player.Document.Int("userId"))!;
        Parcels.Send(new Call(server, new Form(), receiver, ""), receiver, new JObject { ["type"] = 1 });
    }

    /// <summary>The settings of the clients stay valid, also the names of their save files.</summary>
    [Theory]
    [InlineData("damaged")]
    [InlineData("empty")]
    [InlineData("missing")]
    public async Task WithoutABackupOnlyTheServerOfASinglePlayerStartsOver(string trouble)
    {
        string? id;
        await using (var host = await ServerHost.Start(folder, ServerHost.AnyLocalPort))
            id = host.ClientSettings.String("serverId");
        Lose(trouble);
        File.Delete(Path.Combine(folder, "world.backup.db"));
        // Without permission to start over, the host stops here and leaves the decision to the
        // operator.
        var error = await Assert.ThrowsAsync<DataFolderException>(() => ServerHost.Start(folder, ServerHost.AnyLocalPort));
        Assert.Equal(StorageTrouble.Damaged, error.Trouble);
        await using var own = await ServerHost.Start(folder, ServerHost.AnyLocalPort, startsOver: true);
        // The number survives the loss of both databases, so it can't be kept in them alone.
        Assert.Equal(id, own.ClientSettings.String("serverId"));
        Assert.NotNull(own.Server.RestoredAt);
    }

    /// <summary>Programs that make backups or search for viruses use the file for a moment.</summary>
    [Fact]
    public void ADatabaseInUseIsNotDamaged()
    {
        using (var opened = new DataFolder(folder))
        using (var server = opened.Open(TimeProvider.System))
            opened.BackUp(server.Db);
        // Shortens the wait for the lock, which this test lets run out.
        using var next = new DataFolder(folder) { SecondsToWait = 1 };
        using (var other = new Database(world))
        {
            // Keeps the file locked until this connection is closed. The server must take that for
            // a file in use and not put a backup in its place.
            other.Execute("pragma locking_mode = exclusive; begin exclusive;");
            Assert.Equal(StorageTrouble.InUse, Assert.Throws<DataFolderException>(() => next.Open(TimeProvider.System)).Trouble);
        }
        // The same folder opens normally once the lock is gone, with its database untouched.
        next.Open(TimeProvider.System).Dispose();
        Assert.False(File.Exists(world + ".damaged"));
    }

    /// <summary>Windows wouldn't let its backup take its place.</summary>
    [Fact]
    public void ADamagedDatabaseDoesNotStayOpen()
    {
        // Two pages without the header of SQLite, so opening them fails.
        File.WriteAllBytes(world, Enumerable.Repeat((byte)1, 8192).ToArray());
        Assert.Throws<Microsoft.Data.Sqlite.SqliteException>(() => new Database(world));
        // On Linux, the links in this folder show which files the process has open. On Windows,
        // deleting the file below would fail if it were.
        if (OperatingSystem.IsLinux())
            Assert.DoesNotContain(world, Directory.GetFiles("/proc/self/fd").Select(FindOpenFile));
        File.Delete(world);
    }

    /// <param name="migrations">The number of migrations that it had completed; null if it had only created the file.</param>
    [Theory]
    [InlineData(null)]
    [InlineData(1)]
    [InlineData(100)]
    public void AServerThatWasKilledDuringItsFirstStartStartsAgain(int? migrations)
    {
        using var opened = new DataFolder(folder);
        // An empty file is also what a lost database looks like, but in this folder nothing has
        // been lost yet, so it must not count as damage.
        File.WriteAllBytes(world, []);
        // Take stops at the end of the list, so 100 stands for all of them if there are fewer.
        if (migrations is { } count)
            using (var begun = new Database(world))
                Migrations.Run(begun, [.. Migrations.FindDue(begun).Take(count)]);
        using var server = opened.Open(TimeProvider.System);
        Assert.Equal(5, new TestPlayer(server, 5).Document.Int("level"));
    }

    [Fact]
    public void ADatabaseOfANewerVersionStaysAsItIs()
    {
        using var opened = new DataFolder(folder);
        using (var server = opened.Open(TimeProvider.System))
            server.Db.Run("insert into migration values ('Later.1.sql')");
        // The name of that migration is unknown to this version, which must refuse the database
        // instead of working with tables that it doesn't know.
        Assert.Contains("newer", Assert.Throws<DataFolderException>(() => opened.Open(TimeProvider.System)).Message, StringComparison.Ordinal);
    }

    /// <summary>Returns a player with an account, and the file with his new password.</summary>
    private (TestPlayer player, string letter) RequestNewPassword(GameServer server)
    {
        var player = new TestPlayer(server, 5);
        player.Ask("registerEmail", email, ("password", "seven patches"));
        player.Ask("resetEmailPassword", email);
        // Single also checks that the request wrote just one letter.
        return (player, Directory.GetFiles(Path.Combine(folder, "mail")).Single());
    }

    /// <summary>
    /// The password is the last word of the letter.
    /// </summary>
    private static (string, object) ReadPassword(string letter) => ("password", File.ReadAllText(letter).Split(' ')[^1].Trim());

    [Fact]
    public void ANewPasswordStaysInItsLetterUntilThePlayerHasSignedIn()
    {
        var clock = new TestClock();
        using var opened = new DataFolder(folder);
        using var server = opened.Open(clock);
        var (player, letter) = RequestNewPassword(server);
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(letter));
        // After 25 hours the password from the letter is no longer accepted.
        clock.Skip(TimeSpan.FromHours(25));
        Assert.Equal("invalid_password", player.Refused("authenticateEmail", email, ReadPassword(letter)));
        player.Ask("resetEmailPassword", email);
        // Read before the next request, and still valid after it: otherwise a stranger could keep
        // replacing the password that the player was given.
        var password = ReadPassword(letter);
        // Anybody can send this, after the letter was passed on.
        player.Ask("resetEmailPassword", email);

        // He is asked first whether the session on his other device may end.
        Assert.Equal("prev_session", player.Refused("authenticateEmail", email, password, ("i", "other"), ("oldSession", "ended")));
        // The password was right, but he isn't signed in yet and may need the letter again.
        Assert.True(File.Exists(letter));
        player.Ask("authenticateEmail", email, password, ("i", "other"));
        Assert.False(File.Exists(letter));
    }

    [Fact]
    public void AMessageThatCannotBeDeletedDoesNotPreventSigningInAndGoesWithTheAccount()
    {
        var clock = new TestClock();
        using var opened = new DataFolder(folder);
        using var server = opened.Open(clock);
        var (player, letter) = RequestNewPassword(server);
        // A folder can't be deleted like a file.
        var obstacle = Directory.CreateDirectory(AtomicFile.OlderOf(letter));
        // Signing in tries to delete the letter and fails at the obstacle, but must succeed all
        // the same. The new session is kept for the requests below.
        player.Session = player.Ask("authenticateEmail", email, ReadPassword(letter), ("i", "x")).String("session")!;
        obstacle.Delete();

        player.Ask("resetEmailPassword", email);
        Assert.True(File.Exists(letter));
        player.Ask("deleteAccount", ("regType", 1));
        // The account is deleted only by a Tick after the waiting time, and the letter must go
        // with it.
        clock.Skip(TimeSpan.FromDays(14));
        server.Tick();
        Assert.False(File.Exists(letter));
    }

    [Fact]
    public async Task EndsWithoutAnErrorIfTheBackupCannotBeWritten()
    {
        await using var host = await ServerHost.Start(folder, ServerHost.AnyLocalPort);
        // A folder with the name of the new backup file makes writing it fail. The backup is due
        // when the host is disposed at the end of the test, which must not throw.
        Directory.CreateDirectory(Path.Combine(folder, "world.backup.db.new"));
    }

    [Fact]
    public async Task AnAddressCannotRequestAnyNumberOfNewPasswords()
    {
        await using var host = await ServerHost.Start(folder, ServerHost.AnyLocalPort);
        var codes = new List<string?>();
        for (var i = 0; i < 21; i++)
        {
            using var form = new FormUrlEncodedContent([new("email", "nobody@hexbanner.example")]);
            codes.Add((await Ask(host, "resetEmailPassword", form)).Object("error").String("code"));
        }
        // Nobody has this e-mail address, but failed requests count too: the first 20 use up the
        // hour's allowance, and the 21st is refused.
        Assert.Equal([.. Enumerable.Repeat("invalid_credentials", 20), "too_often"], codes);
    }

    [Fact]
    public void OnlyItsOwnerCanReadTheDatabaseInAnOpenFolder()
    {
        if (OperatingSystem.IsWindows())
            return;
        // Others may enter and read the folder (755) and read the database file (644), so only the
        // server can narrow the permissions.
        File.SetUnixFileMode(folder, (UnixFileMode)0b111_101_101);
        File.WriteAllBytes(world, []);
        File.SetUnixFileMode(world, (UnixFileMode)0b110_100_100);
        using var opened = new DataFolder(folder);
        using var server = opened.Open(TimeProvider.System);
        opened.BackUp(server.Db);
        // Includes the backup and any files that SQLite keeps beside the open database. The name
        // is compared as well, so that a failure shows which file it was.
        foreach (var file in Directory.GetFiles(folder, "world*"))
            Assert.Equal((file, UnixFileMode.UserRead | UnixFileMode.UserWrite), (file, File.GetUnixFileMode(file)));
    }

    [Fact]
    public void AReportIsOneLineWithoutControlCharacters()
    {
        using var opened = new DataFolder(folder);
        using var server = opened.Open(TimeProvider.System);
        // A line break could forge an entry, the escape sequence could clear a terminal, and the
        // last character reverses the direction of the text.
        var form = new Form { Files = { ["errors"] = "first\n2026-01-01 player 7: forged\u001b[2J\u202e"u8.ToArray() } };
        Assert.Null(server.Answer("reportErrors", form, "192.0.2.1").Object("error"));
        var line = Assert.Single(File.ReadAllLines(Path.Combine(folder, "errors.log")));
        Assert.EndsWith(@"first\n2026-01-01 player 7: forged\u001b[2J\u202e", line);
        Assert.DoesNotContain(line, char.IsControl);
    }

    /// <summary>After Ctrl+S in its window, a write takes until Ctrl+Q.</summary>
    [Fact]
    public async Task APausedConsoleHoldsUpNobody()
    {
        TaskCompletionSource resumed = new(), counted = new();
        var written = 0;
        // The first write blocks until the test resumes it, like a paused console.
        var log = new BackgroundLog(text =>
        {
            resumed.Task.Wait();
            written++;
            if (text.Contains("left out", StringComparison.Ordinal))
                counted.TrySetResult();
        });
        for (var i = 0; i < 10_000; i++)
            log.Write("An error");
        // All the calls have returned although nothing was written, so none of them waited for the
        // console.
        Assert.Equal(0, written);
        resumed.SetResult();
        // The log can't hold everything meanwhile, and has to say afterwards that entries were
        // left out. The time limit turns a missing note into a failure instead of a test that
        // hangs.
        await counted.Task.WaitAsync(TimeSpan.FromMinutes(1));
    }

    /// <summary>Null if another test has closed the file meanwhile.</summary>
    private static string? FindOpenFile(string descriptor)
    {
        // Other tests run in the same process, so a descriptor can vanish between the listing and
        // this call.
        try
        {
            return File.ResolveLinkTarget(descriptor, false)?.FullName;
        }
        catch (IOException)
        {
            return null;
        }
    }

    /// <param name="trouble">"damaged", "empty" or "missing".</param>
    private void Lose(string trouble)
    {
        // The server must be closed before, or it could still write to the file. The middle third
        // is overwritten and the header stays intact, so the damage isn't visible at the start of
        // the file: of 9000 bytes, those from 3000 to 5999 change.
        var bytes = File.ReadAllBytes(world);
        bytes.AsSpan(bytes.Length / 3, bytes.Length / 3).Fill(0x55);
        File.WriteAllBytes(world, trouble == "empty" ? [] : bytes);
        if (trouble == "missing")
            File.Delete(world);
    }
}
