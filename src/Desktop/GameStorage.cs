using Hexbanner.Engine;
using Hexbanner.Server;

namespace Hexbanner.Desktop;

using Task = System.Threading.Tasks.Task;

/// <summary>
/// The save folder, and the server that the game brings along for whoever has set no other. The server starts while the window opens.
/// </summary>
internal sealed class GameStorage : IDisposable
{
    private static readonly string serverFolder = Path.Combine(App.saveFolder, "server");

    private FolderLock? claim;
    private Task<ServerHost>? server;
    private bool isOpen;

    /// <summary>Why the last attempt has failed.</summary>
    public StorageTrouble trouble { get; private set; }

    public string detail { get; private set; } = "";

    /// <summary>Locks the folder and begins to start the server. False if the folder or a save in it can't be used.</summary>
    public bool TryOpen()
    {
        try
        {
            claim ??= FolderLock.Take(App.saveFolder);
            if (claim is null)
                trouble = StorageTrouble.InUse;
            else if (AtomicFile.FindReadError(App.saveFolder, "*.dat") is { } unreadable)
                (trouble, detail) = (StorageTrouble.Unknown, unreadable.Message);
            else
                isOpen = true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            (trouble, detail) = (StorageTroubles.Of(error), error.Message);
        }
        if (isOpen && !GameServerConfig.hasServer)
            server = Task.Run(StartServer);
        return isOpen;
    }

    /// <summary>Tries again.</summary>
    /// <returns>The end of the attempt, which throws no exception.</returns>
    public Task Reopen() => TryOpen() && server is not null ? server.ContinueWith(_ => { }, TaskScheduler.Default) : Task.CompletedTask;

    /// <summary>Lets the game play on the server. False if that can't start.</summary>
    public bool TryConnect()
    {
        if (!isOpen || server is null)
            return isOpen;
        try
        {
            GameServerConfig.Use(server.GetAwaiter().GetResult().ClientSettings);
            GameServerConfig.letterFolder = Path.Combine(serverFolder, ServerHost.LetterFolder);
            return true;
        }
        catch (DataFolderException error)
        {
            (trouble, detail) = (error.Trouble, error.Message);
            return false;
        }
    }

    public void Dispose()
    {
        if (server is { IsCompletedSuccessfully: true })
            server.Result.DisposeAsync().AsTask().Wait();
        claim?.Dispose();
    }

    private static async Task<ServerHost> StartServer()
    {
        var host = await ServerHost.Start(serverFolder, ServerHost.AnyLocalPort, startsOver: true);
        _ = host.WarmUp();
        return host;
    }
}
