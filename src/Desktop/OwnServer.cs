using Hexbanner.Engine;
using Hexbanner.Server;

namespace Hexbanner.Desktop;

using Task = System.Threading.Tasks.Task;

/// <summary>The server that the game brings along for whoever has set no other. It starts while the window opens.</summary>
internal sealed class OwnServer : IDisposable
{
    private static readonly string folder = Path.Combine(App.saveFolder, "server");

    private readonly Task<ServerHost>? starting;

    public OwnServer()
    {
        if (!GameServerConfig.hasServer)
            starting = Task.Run(Start);
    }

    /// <summary>Lets the game play there.</summary>
    /// <exception cref="DataFolderException">It can't start.</exception>
    public OwnServer Connect()
    {
        if (starting is null)
            return this;
        GameServerConfig.Use(starting.GetAwaiter().GetResult().ClientSettings);
        GameServerConfig.letterFolder = Path.Combine(folder, ServerHost.LetterFolder);
        return this;
    }

    public void Dispose()
    {
        if (starting is { IsCompletedSuccessfully: true })
            starting.Result.DisposeAsync().AsTask().Wait();
    }

    private static async Task<ServerHost> Start()
    {
        var host = await ServerHost.Start(folder, ServerHost.AnyLocalPort);
        _ = host.WarmUp();
        return host;
    }
}
