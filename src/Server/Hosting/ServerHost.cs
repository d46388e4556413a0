using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Hexbanner.Server;

using Task = System.Threading.Tasks.Task;

/// <summary>A world that listens at an address: within the game's process, or alone.</summary>
public sealed class ServerHost : IAsyncDisposable
{
    public const string AnyLocalPort = "http://127.0.0.1:0/";

    private readonly WebApplication app;
    private readonly WorldFolder folder;
    private readonly GameServer server;
    private readonly Timer ticks;

    private ServerHost(WebApplication app, WorldFolder folder, GameServer server)
    {
        (this.app, this.folder, this.server) = (app, folder, server);
        Address = app.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First().TrimEnd('/') + "/";
        ClientSettings = server.Secrets.MakeClientSettings(Address, certificate: null);
        ticks = new Timer(_ => server.Tick(), null, TimeSpan.FromSeconds(1), TimeSpan.FromSeconds(1));
    }

    public string Address { get; }

    /// <summary>What a client needs to play here.</summary>
    public JObject ClientSettings { get; }

    /// <exception cref="WorldException">The folder or the address can't be used.</exception>
    public static async Task<ServerHost> Start(string path, string address)
    {
        var folder = new WorldFolder(path);
        GameServer? server = null;
        try
        {
            server = folder.Open(TimeProvider.System);
            var builder = WebApplication.CreateEmptyBuilder(new());
            builder.WebHost.UseKestrelCore().UseUrls(address).ConfigureKestrel(options =>
            {
                options.AddServerHeader = false;
                options.Limits.MaxRequestBodySize = RequestHandler.MostBytes;
            });
            // Signals belong to the game.
            builder.Services.AddSingleton<IHostLifetime, NoLifetime>();
            var app = builder.Build();
            app.Run(new RequestHandler(server).Handle);
            await app.StartAsync();
            return new ServerHost(app, folder, server);
        }
        catch (Exception error)
        {
            server?.Dispose();
            folder.Dispose();
            throw error is IOException ? new WorldException($"The server can't listen at {address}: {error.Message}") : error;
        }
    }

    /// <summary>Lets the first request, which has to compile much of the code, be nobody's.</summary>
    public async Task WarmUp()
    {
        using var client = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        using var reply = await client.PostAsync(Address + "config", new MultipartFormDataContent { { new StringContent(""), "dummy" } });
    }

    public async ValueTask DisposeAsync()
    {
        await ticks.DisposeAsync();
        await app.StopAsync();
        await app.DisposeAsync();
        server.Dispose();
        folder.Dispose();
    }

    private sealed class NoLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;
        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
