using System.Runtime.InteropServices;
using Hexbanner;
using Hexbanner.Desktop;
using Hexbanner.Engine;
using Hexbanner.Server;

Clock.provider = TimeProvider.System;

// On Windows the game has no console, and would end without a word.
AppDomain.CurrentDomain.UnhandledException += (_, failure) =>
    NativeMessage.Show($"{App.Name} has to close because of an error: {(failure.ExceptionObject as Exception)?.GetBaseException().Message}");

// Whoever stops the program from outside gets the same end as by closing the window.
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using var hungUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End);

// Two games in one folder would overwrite each other's saves.
using var claim = Try(() => FolderLock.Take(App.saveFolder) ?? throw new InvalidOperationException($"{App.Name} is already running."));
if (claim is null)
    return 1;
if (GameServerConfig.settingsError is { } error)
{
    NativeMessage.Show(error);
    return 1;
}
using var server = new OwnServer();

// Reading the game's data takes about as long as opening the window.
var reading = System.Threading.Tasks.Task.Run(Startup.Register);
ChangeResolutionScreen.RestoreVSync();
using var window = Try(WindowHost.Reopen);
if (window is null)
    return 1;
reading.Wait();
if (Try(server.Connect) is null)
    return 1;
// For reading error reports in the log, and for tools/try-start.sh.
Scenes.loaded += scene => Log.Info($"Scene: {scene}");
Startup.OpenFirstScene();
window.Run();
return 0;

// What can't start says why, in one line.
static T? Try<T>(Func<T> start) where T : class
{
    try
    {
        return start();
    }
    catch (Exception error) when (error is InvalidOperationException or DllNotFoundException or UnauthorizedAccessException or DataFolderException)
    {
        NativeMessage.Show(error.Message);
        return null;
    }
}

static void End(PosixSignalContext signal)
{
    signal.Cancel = true;
    App.Quit();
}
