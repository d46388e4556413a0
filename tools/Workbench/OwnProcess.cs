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

    /// <summary>The seconds that a command prints, one at the start of each line: only the first time is slow.</summary>
    public static double[] ReadSeconds(string command)
    {
        using var process = Start(command);
        return
        [
            .. process.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries)
                .Select(line => (double)Arguments.Number(line.Split(' ')[0])),
        ];
    }
}
