using System.Text;

namespace Hexbanner;

/// <summary>
/// Writes errors of the game to a file and uploads them to the game server. A failed upload is retried with the next error or at
/// the next start.
/// </summary>
public sealed class CrashManager : Singleton<CrashManager>
{
    /// <summary>The size limit of the file in characters. When it is exceeded, only the latest half is kept.</summary>
    private const int MaxLength = 400_000;

    private readonly StringBuilder log = new();

    /// <summary>The entries in the current upload.</summary>
    private readonly StringBuilder logDumped = new();

    private string file = "";
    private RemoteRequest? request;

    protected override void DoAwake()
    {
        file = Path.Combine(App.saveFolder, $"Errors-{GameConfig.serverId}.log");
        TryAccess(() =>
        {
            if (File.Exists(file))
                log.Append(File.ReadAllText(file));
            foreach (var old in Directory.GetFiles(App.saveFolder, "levelcrash-*.log"))
                File.Delete(old);
        });
        Log.received += OnLog;
        if (log.Length > 0)
            Send();
    }

    public void OnLog(string condition, string stackTrace, string type)
    {
        if (type is not ("Warning" or "Log"))
            Report(new JObject { ["error"] = condition, ["stack"] = stackTrace, ["type"] = type });
    }

    public void Report(JObject? data)
    {
        if (data is not { Count: > 0 })
            return;
        if (data.String("type") is "Exception" or "Error" && GameConfig.IsErrorFiltered(data.String("error") ?? ""))
            return;
        log.Append(new JObject
        {
            ["v"] = PlatformUtilities.GetVersion(),
            ["userId"] = Player.current.userId,
            ["timestamp"] = Clock.utcNow,
            ["data"] = data,
        }.ToJson()).Append('\n');
        if (log.Length > MaxLength)
            log.Remove(0, log.ToString().IndexOf('\n', MaxLength / 2) + 1);
        Keep();
        Send();
    }

    public void Send()
    {
        if (request is not null)
            return;
        logDumped.Append(log);
        log.Clear();
        request = Remote.ReportErrors(logDumped.ToString());
        request.OnCompleted(Complete);
    }

    private void Complete(RemoteRequest upload)
    {
        var hasNews = log.Length > 0;
        if (upload.status != RemoteRequestStatus.OK)
            log.Insert(0, logDumped);
        logDumped.Clear();
        request = null;
        Keep();
        if (upload.status == RemoteRequestStatus.OK && hasNews)
            Send();
    }

    private void Keep() => TryAccess(() =>
    {
        if (log.Length + logDumped.Length > 0)
            File.WriteAllText(file, $"{logDumped}{log}");
        else
            File.Delete(file);
    });

    /// <summary>Ignores file errors, since reporting them would only cause the next one.</summary>
    private static void TryAccess(Action access)
    {
        try
        {
            access();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The error log can't be used: {error.Message}");
        }
    }
}
