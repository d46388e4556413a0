/*
 * Feeds JSON text to the remote configuration, the server settings and the server records, and
 * then looks at the static state they leave behind. Because that state is shared, the order of
 * calls inside a test is part of what it checks: Load stores and applies a document, Restart
 * clears the version list, and Initialize brings it back. Several tests mix good and bad values in
 * one document to show whether a bad one is skipped alone or spoils the whole. Server selection
 * follows its own path, from a stored encrypted record through its key to SetServer and
 * Initialize.
 */
using System.Text;

namespace Hexbanner.Tests;

public class GameConfigTests : GameTest
{
    /// <summary>
    /// The cast requires an object at the root, so text with another root fails here before it
    /// reaches the code under test.
    /// </summary>
    private static JObject Json(string text) => (JObject)JValue.FromJson(text)!;

    /// <summary>
    /// In the second case the list wins over the single number: 18 does not appear in the result.
    /// </summary>
    [Theory]
    [InlineData("""{"apiVersion":17}""", "17")]
    [InlineData("""{"apiVersions":[16,17],"apiVersion":18}""", "16 17")]
    public void TheServerListsItsProtocolVersions(string document, string versions)
    {
        GameConfig.Load(Json(document));
        Assert.Equal(versions, string.Join(' ', GameConfig.serverApiVersions));
        GameConfig.Restart();
        // The cleared list holds a single 0 and is not empty.
        Assert.Equal([0], GameConfig.serverApiVersions);
        // The next start uses the stored document.
        GameConfig.Initialize();
        Assert.Equal(versions, string.Join(' ', GameConfig.serverApiVersions));
    }

    [Fact]
    public void TheMinimumClientVersionNeverDecreases()
    {
        // The order matters: 1.4 and 2.0 each raise the minimum, "rubbish" does not parse and
        // changes nothing, and 1.9 is below the 2.0 already reached.
        foreach (var version in new[] { "1.4", "2.0", "rubbish", "1.9" })
            GameConfig.Read(new JObject { ["minClientVersion"] = version });
        Assert.Equal(new Version(2, 0), GameConfig.serverMinClientVersion);
    }

    [Fact]
    public void AnUnreadableConfigurationIsIgnored()
    {
        GameConfig.Load(Json("""{"apiVersions": [17], "minNameLength": 5, "eulaUrl": "a"}"""));
        GameConfig.Restart();
        // The text value of deletionDelay spoils the whole document, so even the well-formed
        // values before it are not taken over. The name length and the address keep what the first
        // document set, while the version list stays at the 0 that Restart left.
        GameConfig.Load(Json("""{"apiVersions": [18], "minNameLength": 4, "eulaUrl": "b", "deletionDelay": "1"}"""));
        Assert.False(GameConfig.isConfigured);
        Assert.Equal((5, "a", 0), (GameConfig.minNameLength, GameConfig.eulaUrl, GameConfig.serverApiVersions.Single()));
    }

    /// <summary>
    /// A null error means the text is accepted, as with a repeated list entry and the key "later".
    /// Text in place of a list and a number in place of text are reported by key, but broken JSON
    /// and a root that is an array can only be reported as a whole.
    /// </summary>
    [Theory]
    [InlineData("""{"apiServers": ["https://a/", "https://a/"], "later": 5}""", null)]
    [InlineData("""{"apiServers": "https://secret/"}""", "\"apiServers\"")]
    [InlineData("""{"paysProject": 12345678}""", "\"paysProject\"")]
    [InlineData("""{"paysSecret": "abc" """, "no JSON object")]
    [InlineData("[]", "no JSON object")]
    public void SettingsErrorsNameFileAndKeyButNoSecrets(string text, string? error)
    {
        GameServerConfig.ReadSettings("server.json", text, out var found);
        Assert.Equal(error is null, found is null);
        // Contains is case-sensitive, so the lower-case word matches the refused address but not
        // the key paysSecret. A message that quoted the address would fail here.
        Assert.True(error is null || (found!.Contains(error) && found.Contains("server.json") && !found.Contains("secret")));
    }

    [Fact]
    public void MissingListsAreEmptyExceptForTheErrorFilter()
    {
        // Negative and null platforms are dropped one by one. The second pattern is an invalid
        // regular expression, yet the first still works, and it matches "Disk" regardless of case.
        GameConfig.Read(Json("""{"reservePlatform":[1,-1,null,3],"errorsFilterList":["^disk","("]}"""));
        Assert.Equal([1, 3], GameConfig.reservePlatform!);
        Assert.True(GameConfig.IsErrorFiltered("Disk is full"));
        // A document without these keys empties the platform list but leaves the previous error
        // filter in force.
        GameConfig.Read(new JObject());
        Assert.Empty(GameConfig.reservePlatform!);
        Assert.True(GameConfig.IsErrorFiltered("Disk is full"));
    }

    [Fact]
    public void AnErrorFilterThatTimesOutIsIgnored()
    {
        // The nested repetition can split 60 letters in about 2^59 ways, and the final "!" rules
        // out a match, so the search ends only by a time limit. The error then counts as not
        // filtered.
        GameConfig.Read(new JObject { ["errorsFilterList"] = new JArray { "^(a+)+$" } });
        Assert.False(GameConfig.IsErrorFiltered(new string('a', 60) + "!"));
    }

    /// <summary>
    /// Plain http is accepted for the loopback names and addresses alone, and the whole host has to
    /// match: a longer name that begins with "localhost" is refused. Another scheme is refused even
    /// on loopback, as are a missing scheme and null.
    /// </summary>
    [Theory]
    [InlineData("https://game.example/", true)]
    [InlineData("http://localhost:7440/", true)]
    [InlineData("http://127.0.0.1:7440/", true)]
    [InlineData("http://[::1]:7440/", true)]
    [InlineData("http://game.example/", false)]
    [InlineData("http://localhost.game.example/", false)]
    [InlineData("ftp://127.0.0.1/", false)]
    [InlineData("game.example", false)]
    [InlineData(null, false)]
    public void OnlyEncryptedConnectionsLeaveTheLocalMachine(string? address, bool isSafe) =>
        Assert.Equal(isSafe, ServiceAddress.IsSafe(address));

    [Fact]
    public void AServerRecordDefinesItsServices()
    {
        var server = new GameServerConfig();
        Assert.True(server.LoadFromJson("""
            {"apiServers":["http://a.example/","https://b.example/"],"paysServers":["https://pay.example/1/"],
             "trackHosts":["https://track.example/"],"trackProject":"77"}
            """));
        // The unencrypted first entry is dropped from the list. The tracking address below is put
        // together from host and project, which adds "77/" to it.
        Assert.Equal(["https://b.example/"], server.apiServers);
        Assert.Equal(["https://pay.example/1/"], server.GetPaysServers());
        Assert.Equal(["https://track.example/77/"], server.GetTrackServers());
        Assert.False(server.LoadFromJson("no document"));
    }

    [Fact]
    public void ADeveloperServerIsDecryptedWithItsKey()
    {
        var key = new byte[] { 1, 35, 69, 103, 137, 171, 205, 239 };
        // Builds a record in the stored form: JSON encrypted with the key and the shared
        // initialization vector, then written as Base64 under the server's name.
        var record = new Des(key).Encrypt(Encoding.UTF8.GetBytes("""{"displayName":"Lab"}"""), GameServerConfig.s_hostsIV);
        GameServerConfig.s_developerServers.Add(("lab", Convert.ToBase64String(record)));
        try
        {
            Assert.False(GameConfig.SetServer("lab"));
            // Keys arrive as Base64 parts joined by "|". Before this call the server can't be
            // chosen; after it, "lab" appears in the list behind the default one.
            GameServerConfig.SetServerKeys($"AAAAAAAAAAA=|{Convert.ToBase64String(key)}");
            Assert.Equal(["s0", "lab"], GameServerConfig.GetDeveloperServerList());
            Assert.True(GameConfig.SetServer("lab"));
            GameConfig.Initialize();
            Assert.Equal("Lab", GameConfig.server.displayName);
        }
        finally
        {
            // The list is static, so an entry left by a failed assertion would reach other tests.
            // The fallback checked below also needs it to be empty.
            GameServerConfig.s_developerServers.Clear();
        }
        // Without the stored entry the choice is lost, but there is no error.
        GameConfig.Initialize();
        Assert.Equal("s0", GameConfig.serverId);
    }

    [Fact]
    public void ResettingTheDefaultServerChangesNothing() => Assert.False(GameConfig.SetServer(""));
}
