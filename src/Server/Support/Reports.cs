using System.Globalization;
using System.Text;

namespace Hexbanner.Server;

/// <summary>
/// Stores error reports and feedback in the server's folder, readable only by its owner. Each report is one line, in which control characters
/// are escaped, so that no sender can write entries in the name of others or control a terminal.
/// </summary>
internal static class Reports
{
    private const int MaxBytes = 5 << 20;
    private const int MaxReportBytes = 500_000;

    /// <summary>It needs no session, so the number of the player is only a claim.</summary>
    [Action("reportErrors", Open = true, PerHour = 100)]
    private static JObject? ReportErrors(Call call)
    {
        var errors = Encoding.UTF8.GetString(call.File("errors", MaxReportBytes));
        Append(call, "errors.log", $"{call.Address}, player {call.LongOrNull("userId") ?? 0}", errors);
        return null;
    }

    [Action("ReportFeedback")]
    private static JObject? ReportFeedback(Call call)
    {
        Append(call, "feedback.log", $"{call.Account.Name} ({call.Account.Id})", call.Text("body", 10_000));
        return null;
    }

    private static void Append(Call call, string name, string sender, string text)
    {
        if (call.Server.Folder is not { } folder)
            return;
        var path = Path.Combine(folder, name);
        var line = Encoding.UTF8.GetBytes($"{call.Now:O} {sender}: {Escape(text.TrimEnd())}\n");
        PrivateFile.Prepare(path);
        using (var file = new FileStream(path, FileMode.Append))
            file.Write(line);
        if (new FileInfo(path).Length > MaxBytes)
            AtomicFile.Write(path, File.ReadAllBytes(path).AsSpan(^(MaxBytes / 2)..), isSecret: true);
    }

    /// <summary>Writes control characters as in JSON, which also covers changes of the writing direction.</summary>
    private static string Escape(string text)
    {
        var escaped = new StringBuilder(text.Length);
        foreach (var letter in text)
            if (letter == '\n')
                escaped.Append("\\n");
            else if (letter == '\t')
                escaped.Append("    ");
            else if (char.GetUnicodeCategory(letter) is UnicodeCategory.Control or UnicodeCategory.Format
                or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator)
                escaped.Append(CultureInfo.InvariantCulture, $"\\u{(int)letter:x4}");
            else
                escaped.Append(letter);
        return escaped.ToString();
    }
}
