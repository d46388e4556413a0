/*
 * Checks the managers that call native plugins and receive their messages, with SamplePlugins in
 * place of the native side. A test sets a handler for a plugin's method or sends a message to a
 * receiver by name. It then runs frames, so that the message arrives, and compares what the
 * manager reports to its caller or its listeners.
 */
namespace Hexbanner.Tests;

/// <summary>The managers that call native plugins.</summary>
public sealed class NativePluginTests : GameTest
{
    private readonly SamplePlugins plugins;

    public NativePluginTests() => plugins = new();

    /// <summary>
    /// The data is text that contains JSON again, so it is parsed separately. "&lt;html&gt;" fails
    /// there, and "[]" is valid JSON but not the expected object. An execute error without a
    /// message gets the text "Unknown error".
    /// </summary>
    [Theory]
    [InlineData("""{"data":"{\"response\":[1]}"}""", VKErrorCode.None, null, "[1]")]
    [InlineData("""{"error":{"errorCode":15,"errorMessage":"no"}}""", VKErrorCode.AccessDenied, "no", null)]
    [InlineData("""{"data":"{\"execute_errors\":[{\"error_code\":0}]}"}""", VKErrorCode.Unknown, "Unknown error", null)]
    [InlineData("""{"data":"<html>"}""", VKErrorCode.ResponseParseError, "Failed parsing response json", null)]
    [InlineData("""{"data":"[]"}""", VKErrorCode.ResponseParseError, "Failed parsing response json", null)]
    public void EachKindOfVkReplyIsReadOrReportedAsAnError(string native, VKErrorCode code, string? error, string? response)
    {
        JValue? sent = null;
        // The handler keeps the parameters and replies through the callback message, as the plugin
        // would.
        plugins["VKManager", "request"] = arguments =>
        {
            sent = arguments[1];
            return plugins.Send("QvVKManager", "_QvVKSdk_Request_Callback_A", JValue.FromJson(native));
        };
        VKRequestResult? result = null;
        // Parameters are given as names and values in turn. The last name, "type", has no value
        // and is left out of what is sent.
        VKManager.current.Request(answer => result = answer, "users.get", "user_id", "7", "type");
        Run(2);
        Assert.Equal("""{"user_id":"7"}""", sent!.ToJson());
        Assert.Equal((code, error, response), (result!.ErrorCode, result.Error, result.Response?.ToJson()));
    }

    [Fact]
    public void TheExpansionFileDownloadReportsItsStateAndProgress()
    {
        var downloader = GooglePlayObbDownloader.current;
        Assert.True(downloader.Check());
        plugins["ObbDownloader", "check"] = _ => false;
        Assert.False(downloader.Check());
        var told = new List<string>();
        downloader.StateChanged += (_, change) => told.Add(change.state.ToString());
        downloader.Progress += (_, progress) => told.Add($"{progress.overallProgress} of {progress.overallTotal}, {progress.timeRemaining}");
        // The state arrives as the number of an enum value, here 5 for Completed.
        SamplePlugins.Say("QvGooglePlayObbDownloader", "_QvGooglePlay_Callback_DownloadStateChanged", "5");
        // The remaining time is in milliseconds, so 2000 is reported as 00:00:02.
        plugins.Send("QvGooglePlayObbDownloader", "_QvGooglePlay_Callback_DownloadProgress",
            new JObject { ["mOverallTotal"] = 9L, ["mOverallProgress"] = 4L, ["mTimeRemaining"] = 2000L, ["mCurrentSpeed"] = 1.5f });
        Run(2);
        Assert.Equal(["Completed", "4 of 9, 00:00:02"], told);
    }
}
