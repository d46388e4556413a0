using System.Runtime.InteropServices;
using Hexbanner;
using Hexbanner.Desktop;
using Hexbanner.Engine;

Clock.provider = TimeProvider.System;

// On Windows the game has no console, and would end without a word.
AppDomain.CurrentDomain.UnhandledException += (_, failure) =>
    NativeMessage.Show($"{App.Name} has to close because of an error: {(failure.ExceptionObject as Exception)?.GetBaseException().Message}");

// Whoever stops the program from outside gets the same end as by closing the window.
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using var hungUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End);

if (!OpenSsl.TryLoad())
    return Refuse(OpenSsl.Missing, "StartTrouble.NoOpenSsl");
using var storage = new GameStorage();
// Two games in one folder would overwrite each other's saves.
if (!storage.TryOpen() && storage.trouble == StorageTrouble.InUse)
    return Refuse($"{App.Name} is already running.", "StartTrouble.AlreadyRunning");
// Preferences and keys are needed from here on.
if ((GameServerConfig.settingsError ?? AtomicFile.FindReadError(App.saveFolder, "*.json")?.Message) is { } error)
{
    NativeMessage.Show(error);
    return 1;
}

// Reading the game's data takes about as long as opening the window.
var reading = System.Threading.Tasks.Task.Run(Startup.Register);
ChangeResolutionScreen.RestoreVSync();
using var window = OpenWindow();
if (window is null)
    return 1;
reading.Wait();
// For reading error reports in the log, and for tools/try-start.sh.
Scenes.loaded += scene => Log.Info($"Scene: {scene}");
Begin();
window.Run();
return 0;

void Begin()
{
    if (storage.TryConnect())
        Startup.OpenFirstScene();
    else
        StartTroubleScreen.Open(StartTroubleScreen.Describe(storage.trouble, storage.detail), storage.Reopen, Begin);
}

static int Refuse(string english, string key)
{
    Startup.Register();
    var local = Localization.GetMessage(key);
    // The message boxes of some systems can't show Cyrillic letters.
    NativeMessage.Show(local == english ? english : $"{local}\n{english}");
    return 1;
}

static WindowHost? OpenWindow()
{
    try
    {
        return WindowHost.Reopen();
    }
    catch (Exception error) when (error is InvalidOperationException or DllNotFoundException or UnauthorizedAccessException)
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
