using System.Diagnostics;

namespace Hexbanner.Studio;

/// <summary>The npm packages with fonts and icons, installed beside package.json.</summary>
public static class Packages
{
    private static readonly Lock installing = new();

    public static string File(string path) => Path.Combine(StudioPaths.Packages, path);

    /// <summary>Installs the locked versions if they are missing or outdated.</summary>
    public static void Install()
    {
        // Tests call this on several threads, and two npm processes would interfere with each other.
        using var only = installing.EnterScope();
        var wanted = new FileInfo(Path.Combine(StudioPaths.Studio, "package-lock.json"));
        var installed = new FileInfo(File(".package-lock.json"));
        if (installed.Exists && installed.LastWriteTimeUtc >= wanted.LastWriteTimeUtc)
            return;
        Console.WriteLine("npm ci");
        var npm = OperatingSystem.IsWindows() ? new ProcessStartInfo("cmd", "/c npm ci") : new ProcessStartInfo("npm", "ci");
        npm.WorkingDirectory = StudioPaths.Studio;
        using var process = Process.Start(npm)!;
        process.WaitForExit();
        if (process.ExitCode != 0)
            throw new InvalidOperationException(
                $"\"npm ci\" in {StudioPaths.Studio} ended with {process.ExitCode}: fonts and icons are missing");
    }
}
