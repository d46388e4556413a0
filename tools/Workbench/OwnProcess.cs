using System.Diagnostics;

namespace Hexbanner.Workbench;

/// <summary>Starts this program again, for commands that need a new process.</summary>
internal static class OwnProcess
{
    /// <summary>The caller has to read its standard output.</summary>
    public static Process Start(params IEnumerable<string> words) => Process.Start(Describe(words))!;

    /// <summary>
    /// Runs a command that prints durations in seconds, one at the start of each line. Used to measure cold starts.
    /// </summary>
    public static double[] ReadSeconds(string command)
    {
        var program = Describe([command]);
        // As in the game. Without it, far more memory is allocated before it is collected, and using new memory is slow.
        program.Environment["DOTNET_gcConcurrent"] = "1";
        using var process = Process.Start(program)!;
        return
        [
            .. process.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries)
                .Select(line => (double)Arguments.Number(line.Split(' ')[0])),
        ];
    }

    private static ProcessStartInfo Describe(IEnumerable<string> words)
    {
        var program = Environment.ProcessPath!;
        if (Path.GetFileNameWithoutExtension(program) == "dotnet")
            words = words.Prepend(typeof(OwnProcess).Assembly.Location);
        return new ProcessStartInfo(program, words) { RedirectStandardOutput = true };
    }
}
