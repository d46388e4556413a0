using System.Text;

namespace Hexbanner.Server;

/// <summary>Stores error reports and feedback in the server's folder, readable only by its owner.</summary>
internal static class Reports
{
    private const int MaxBytes = 5 << 20;
    private const int MaxReportBytes = 500_000;

    [Action("reportErrors", Open = true)]
    private static JObject? ReportErrors(Call call)
    {
        var errors = call.File("errors", MaxReportBytes);
        Append(call, "errors.log", $"{call.Now:O} player {call.LongOrNull("userId") ?? 0}\n{Encoding.UTF8.GetString(errors)}");
        return null;
    }

    [Action("ReportFeedback")]
    private static JObject? ReportFeedback(Call call)
    {
        Append(call, "feedback.log", $"{call.Now:O} {call.Account.Name} ({call.Account.Id})\n{call.Text("body", 10_000)}\n");
        return null;
    }

    /// <summary>Removes the older half of a file that has become too long.</summary>
    private static void Append(Call call, string name, string text)
    {
        if (call.Server.Folder is not { } folder)
            return;
        var path = Path.Combine(folder, name);
        byte[] known = File.Exists(path) ? File.ReadAllBytes(path) : [];
        byte[] all = [.. known, .. Encoding.UTF8.GetBytes(text + "\n")];
        AtomicFile.Write(path, all.Length <= MaxBytes ? all : all.AsSpan(all.Length - MaxBytes / 2), isSecret: true);
    }
}
