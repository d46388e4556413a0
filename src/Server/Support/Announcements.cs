namespace Hexbanner.Server;

/// <summary>
/// Messages that the client requests in the city and on the map, each shown once: first about a missed live battle, then the
/// operator's announcement, a file in the server's folder.
/// </summary>
internal static class Announcements
{
    private const string FileName = "announcement.json";
    private const string Record = "announcement";
    private const int None = -1;

    /// <summary>
    /// Higher than the number of any live battle. Announcements are numbered from here on by the time of their file in seconds, which repeats
    /// after 31 years, because clients only accept 32 bits.
    /// </summary>
    private const int LeastNumber = 1_000_000_000;

    [Status]
    private static void Add(Call call, JObject status) =>
        status["informing"] = new JObject { ["message"] = MissedDuels.Find(call) ?? FindNew(call) ?? None };

    /// <summary>The client asks again at its next screen, and then says that it has shown the text.</summary>
    [Action("describeRemoteMessage")]
    private static JObject Describe(Call call)
    {
        var (id, isShown) = (call.Long("id"), call.Int("shows", least: -1) != 0);
        if (id < LeastNumber)
            return MissedDuels.Describe(call, id, isShown);
        if (!isShown && id == FindNew(call) && Read(call) is { } text)
            return Make(text.String("text")!, text.String("button")!, "icon_reminder", text.String("link"));
        call.Write(Record, new JObject { ["seen"] = id });
        return new JObject();
    }

    /// <param name="icon">A sprite of the common bundle.</param>
    /// <param name="link">Opened by the button; null to only close the window.</param>
    public static JObject Make(string text, string button, string icon, string? link = null) => new()
    {
        ["data"] = new JObject { ["text"] = text, ["btn"] = button, ["icon"] = icon, ["link"] = link ?? "" },
    };

    private static string? FindFile(Call call) =>
        call.Server.Folder is { } folder && Path.Combine(folder, FileName) is var path && File.Exists(path) ? path : null;

    /// <summary>The number of the announcement, unless the player has seen it.</summary>
    private static int? FindNew(Call call)
    {
        if (FindFile(call) is not { } path)
            return null;
        var seconds = Math.Max(0, File.GetLastWriteTimeUtc(path).ToUnixMilliseconds() / 1000);
        var number = LeastNumber + (int)(seconds % LeastNumber);
        return call.Read(Record).Long("seen") == number ? null : number;
    }

    /// <summary>The announcement in the player's language, or else in English; null if the file can't be read.</summary>
    private static JObject? Read(Call call)
    {
        try
        {
            var texts = JValue.FromJson(File.ReadAllText(FindFile(call)!)) as JObject;
            var text = texts.Object(call.Account.Language) ?? texts.Object("en");
            if (text.String("text") is { Length: > 0 } && text.String("button") is { Length: > 0 })
                return text;
            call.Server.Log($"{FileName} needs a \"text\" and a \"button\" for each language.");
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            call.Server.Log($"{FileName} can't be read: {error.Message}");
        }
        return null;
    }
}
