/*
 * Runs the server from the command line until a signal asks it to stop. After the arguments and
 * OpenSSL are checked, the host starts and the main flow waits for Stop, which in turn waits until
 * the host has been disposed. The exit code is 0 after an orderly stop and 1 after a reported
 * failure.
 */
using System.Runtime.InteropServices;
using Hexbanner;
using Hexbanner.Server;

// dotnet run --project src/Server -- --data FOLDER [--address URL]
const string UsualAddress = "http://127.0.0.1:7440/";

string? folder = null;
var address = UsualAddress;
// An option at the very end, without its value, is reported as unknown too.
for (var i = 0; i < args.Length; i++)
    if (args[i] == "--data" && i + 1 < args.Length)
        folder = args[++i];
    else if (args[i] == "--address" && i + 1 < args.Length)
        address = args[++i];
    else
        return Fail($"Unknown argument \"{args[i]}\".");
if (folder is null)
    return Fail("Usage: --data FOLDER [--address URL]");
if (!OpenSsl.TryLoad())
    return Fail(OpenSsl.Missing);

// The code that it shares with the game writes there.
Log.output = static (level, text) => BackgroundLog.Console.Write($"{level}: {text}");
try
{
    TaskCompletionSource stopped = new(), saved = new();
    using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
    using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
    using var hungUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Stop);
    await using (var host = await ServerHost.Start(folder, address))
    {
        Console.WriteLine($"Listening on {host.Address}");
        Console.WriteLine($"Every player needs this file: {Path.GetFullPath(Path.Combine(folder, GameServerConfig.SettingsFile))}");
        Console.WriteLine("Press Ctrl+C to stop.");
        await stopped.Task;
    }
    // Must come after the block above, whose end disposes the host; this releases the waiting
    // signal handler.
    saved.SetResult();
    return 0;

    void Stop(PosixSignalContext signal)
    {
        // Without this, the signal's default handling would end the process before the host is
        // disposed.
        signal.Cancel = true;
        // A second signal finds the task already completed, where SetResult would throw.
        stopped.TrySetResult();
        // When its console window is closed, Windows ends the program as soon as this returns.
        saved.Task.Wait();
    }
}
catch (DataFolderException error)
{
    return Fail(error.Message);
}

static int Fail(string message)
{
    Console.Error.WriteLine(message);
    return 1;
}
