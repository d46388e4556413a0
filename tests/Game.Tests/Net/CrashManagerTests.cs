/*
 * Checks how logged errors are written to a file, sent to the server in batches and removed once
 * it has received them. The constructor starts a fake server that hears error reports and collects
 * each upload with its open call. A test thus decides when a report is answered or fails, and what
 * the manager has to keep until then.
 */
namespace Hexbanner.Tests;

public class CrashManagerTests : GameTest
{
    private readonly List<(string Text, PendingCall Call)> uploads = [];

    private static string[] files => Directory.GetFiles(App.saveFolder, "Errors-*.log");

    public CrashManagerTests() => FakeServer.Start(hearsErrors: true).answer = (_, form, call) => uploads.Add((form.String("errors")!, call));

    [Fact]
    public void LoggedErrorsStayInAFileUntilTheServerHasReceivedThem()
    {
        Run(1);
        CrashManager.Initialize();
        Log.Warning("nothing much");
        Assert.Empty(uploads);
        Log.Error("first");
        Log.Error("second");
        Log.Exception(new InvalidOperationException("third"));
        // All three errors are on disk, one in each line, but only the first is on its way. The
        // others wait for its reply and then go together.
        Assert.Equal(3, File.ReadAllLines(files.Single()).Length);
        Assert.Contains("\"error\":\"first\",\"stack\":\"\",\"type\":\"Error\"", uploads.Single().Text, StringComparison.Ordinal);
        uploads[0].Call.Answer(new JObject());
        Run(2);
        Assert.Equal(2, uploads[1].Text.Split('\n', StringSplitOptions.RemoveEmptyEntries).Length);
        uploads[1].Call.Fail(new RemoteError("no_host"));
        Run(5);
        Assert.Equal(2, uploads.Count);

        Kill();
        Run(1);
        CrashManager.Initialize();
        // After the failure the second batch exists only in the file. The equal text shows that
        // the confirmed first error isn't sent again.
        Assert.Equal(uploads[1].Text, uploads[2].Text);
        uploads[2].Call.Answer(new JObject());
        Run(2);
        Assert.Empty(files);
        TakeErrors();
    }

    [Fact]
    public void APopupWithoutUsableDataReportsWhatIsMissing()
    {
        ExampleGround.Show();
        Popup.Spawn(Popup.Prototype<BattlepassExtraPointsPopup>());
        Run(2);
        Assert.Contains("onExtraPointsDataResolve", uploads.Single().Text, StringComparison.Ordinal);
    }

    [Fact]
    public void ErrorsThatMatchTheServersFilterAreNotReported()
    {
        GameConfig.Read(new JObject { ["errorsFilterList"] = new JArray { "^disk" } });
        // The filter ignores case, as "^disk" matches "DISK". It holds back an "Error" but not an
        // "Assert" with the same text.
        CrashManager.current.OnLog("DISK is full", "", "Error");
        Assert.Empty(uploads);
        CrashManager.current.OnLog("DISK is full", "", "Assert");
        Assert.Single(uploads);
        // The list is static and would otherwise filter the errors of later tests.
        GameConfig.errorsFilterList = null;
    }
}
