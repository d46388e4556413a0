/*
 * Forwards commands to the native download plugin and turns its messages into C# events. Check
 * tells whether a download is needed; Download starts it, and StateChanged and Progress then
 * report until Restart can load the new files. The plugin's messages arrive as text, addressed to
 * the private callback methods by name. Pausing the game disconnects from the plugin, and
 * returning connects again.
 */
using System.Globalization;

namespace Hexbanner;

public enum GooglePlayObbDownloaderState
{
    /// <summary>
    /// The order is a contract with the plugin, which sends a state as its number: "0" is Unknown,
    /// "4" Downloading and "5" Completed. A name inserted in the middle would shift the meaning of
    /// those after it.
    /// </summary>
    Unknown, Idle, FetchingUrl, Connecting, Downloading, Completed, PausedNetworkUnavailable, PausedByRequest,
    PausedWifiDisabledNeedCellularPermission, PausedNeedCellularPermission, PausedWifiDisabled, PausedNeedWifi, PausedRoaming,
    PausedNetworkSetupFailure, PausedSdcardUnavailable, FailedUnlicensed, FailedFetchingUrl, FailedSdcardFull, FailedCanceled, Failed,
}

public sealed class GooglePlayObbDownloaderStateChangedEventArgs(GooglePlayObbDownloaderState state) : EventArgs
{
    public GooglePlayObbDownloaderState state { get; } = state;
}

public sealed class GooglePlayObbDownloaderProgressEventArgs(
    long overallTotal, long overallProgress, TimeSpan timeRemaining, float currentSpeed) : EventArgs
{
    /// <summary>The size of all files, in bytes.</summary>
    public long overallTotal { get; } = overallTotal;
    public long overallProgress { get; } = overallProgress;

    public TimeSpan timeRemaining { get; } = timeRemaining;
    public float currentSpeed { get; } = currentSpeed;
}

/// <summary>
/// Downloads the expansion file (OBB) on devices whose store delivers the game's content separately. Elsewhere it is always
/// complete.
/// </summary>
public sealed class GooglePlayObbDownloader : AutoSingletonBehaviour<GooglePlayObbDownloader>
{
    private const string Plugin = "ObbDownloader";

    public event EventHandler<GooglePlayObbDownloaderStateChangedEventArgs>? StateChanged;
    public event EventHandler<GooglePlayObbDownloaderProgressEventArgs>? Progress;

    /// <summary>Whether the content is complete.</summary>
    public bool Check() => !NativePluginManager.TryCall(Plugin, "check", out var isComplete) || isComplete.Bool();

    /// <summary>Starts the download. Events report its state and progress.</summary>
    public void Download() => Call("download");

    /// <summary>Restarts the game with the new files.</summary>
    public void Restart() => Call("restart");

    /// <summary>
    /// Messages find their receiver by object name, so this must match the name that the plugin
    /// uses.
    /// </summary>
    protected override string ResolveObjectName() => "QvGooglePlayObbDownloader";

    protected override void WhenPaused(bool isPaused) => Call(isPaused ? "disconnect" : "connect");

    private static void Call(string method) => NativePluginManager.TryCall(Plugin, method, out _);

    /// <summary>
    /// Invoked by name through SendMessage, so renaming it would break the link without a compiler
    /// error. The text must be a whole number.
    /// </summary>
    private void _QvGooglePlay_Callback_DownloadStateChanged(string newState) => StateChanged?.Invoke(
        this, new((GooglePlayObbDownloaderState)int.Parse(newState, CultureInfo.InvariantCulture)));

    private void _QvGooglePlay_Callback_DownloadProgress(string id)
    {
        // The message holds only an id; the figures themselves are fetched from the plugin with
        // it.
        var data = NativePluginManager.RecoverData(id);
        // The remaining time comes in milliseconds: 90000 becomes a minute and a half.
        Progress?.Invoke(this, new(data.Long("mOverallTotal"), data.Long("mOverallProgress"),
            TimeSpan.FromMilliseconds(data.Long("mTimeRemaining")), data.Float("mCurrentSpeed")));
    }
}
