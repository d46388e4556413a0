using System.Diagnostics;

namespace Hexbanner.Workbench;

/// <summary>This program once more, for what needs a fresh process.</summary>
internal static class OwnProcess
{
    /// <summary>Its output is to be read by whoever starts it.</summary>
    public static Process Start(params IEnumerable<string> words)
    {
        var program = Environment.ProcessPath!;
        if (Path.GetFileNameWithoutExtension(program) == "dotnet")
            words = words.Prepend(typeof(OwnProcess).Assembly.Location);
        return Process.Start(new ProcessStartInfo(program, words) { RedirectStandardOutput = true })!;
    }
}
