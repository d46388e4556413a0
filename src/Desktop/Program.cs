using System.Runtime.InteropServices;
using Hexbanner;
using Hexbanner.Desktop;
using Hexbanner.Engine;
using Hexbanner.Server;

Clock.provider = TimeProvider.System;

// Whoever stops the program from outside gets the same end as by closing the window.
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);

if (GameServerConfig.settingsFault is { } fault)
{
    Console.Error.WriteLine(fault);
    return 1;
}
using var server = new OwnServer();

// Reading the game's data takes about as long as opening the window.
var reading = System.Threading.Tasks.Task.Run(Startup.Register);
if (OpenWindow() is not { } window)
    return 1;
using (window)
{
    reading.Wait();
    try
    {
        server.Connect();
    }
    catch (WorldException error)
    {
        Console.Error.WriteLine(error.Message);
        return 1;
    }
    Startup.OpenFirstScene();
    window.Run();
}
return 0;

static WindowHost? OpenWindow()
{
    try
    {
        return WindowHost.Reopen();
    }
    catch (Exception error) when (error is InvalidOperationException or DllNotFoundException)
    {
        Console.Error.WriteLine(error.Message);
        return null;
    }
}

static void End(PosixSignalContext signal)
{
    signal.Cancel = true;
    App.Quit();
}
