using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography.X509Certificates;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Hexbanner.Server;

using Task = System.Threading.Tasks.Task;

/// <summary>Hosts a game server at an address, in the process of the game or standalone.</summary>
public sealed class ServerHost : IAsyncDisposable
{
    public const string AnyLocalPort = "http://127.0.0.1:0/";

    /// <summary>The folder for messages to players, within that of the server.</summary>
    public const string LetterFolder = "mail";

    private const string LivePath = "/live";

    private readonly WebApplication app;
    private readonly DataFolder folder;
    private readonly GameServer server;
    private readonly Timer ticks;

    private ServerHost(WebApplication app, DataFolder folder, GameServer server, Uri asked, X509Certificate2? certificate)
    {
        this.app = app;
        this.folder = folder;
        this.server = server;
        var bound = app.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First();
        Address = new UriBuilder(asked) { Port = BindingAddress.Parse(bound).Port }.Uri.AbsoluteUri;
        ClientSettings = server.Secrets.MakeClientSettings(
            Address, certificate is null ? null : ServerCertificate.FingerprintOf(certificate));
        server.Live.Endpoint = "ws" + Address["http".Length..].TrimEnd('/') + LivePath;
        ticks = new Timer(_ => server.Tick(), null, TimeSpan.FromSeconds(1), TimeSpan.FromSeconds(1));
    }

    public string Address { get; }

    internal GameServer Server => server;

    /// <summary>The contents of server.json, which a client needs to connect.</summary>
    public JObject ClientSettings { get; }

    /// <exception cref="DataFolderException">The folder or the address can't be used.</exception>
    /// <param name="startsOver">See <see cref="DataFolder.StartsOver"/>.</param>
    public static async Task<ServerHost> Start(string path, string address, bool startsOver = false)
    {
        var asked = CheckAddress(address);
        var folder = new DataFolder(path) { StartsOver = startsOver };
        GameServer? server = null;
        try
        {
            server = folder.Open(TimeProvider.System);
            var certificate = asked.Scheme == Uri.UriSchemeHttps ? ServerCertificate.Open(path, asked.Host) : null;
            var (limits, turns) = (new AddressLimits(TimeProvider.System), new Turns());
            var app = Build(asked, certificate, limits);
            app.UseWebSockets();
            var (requests, sockets) = (new RequestHandler(server) { Limits = limits, Turns = turns }, new SocketHandler(server, limits, turns));
            app.Run(context => context.WebSockets.IsWebSocketRequest && context.Request.Path == LivePath
                ? sockets.Handle(context)
                : requests.Handle(context));
            await app.StartAsync();
            var host = new ServerHost(app, folder, server, asked, certificate);
            try
            {
                folder.WriteSettings(host.ClientSettings);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                server.Log($"The settings for clients can't be written: {error.Message}");
            }
            return host;
        }
        catch (Exception error)
        {
            server?.Dispose();
            folder.Dispose();
            if (error is IOException or SocketException)
                throw new DataFolderException($"The server can't listen at {address}: {error.Message}");
            throw;
        }
    }

    /// <summary>Sends a first request to itself, so that the JIT compiler doesn't delay the first client.</summary>
    public async Task WarmUp()
    {
        using var client = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        using var reply = await client.PostAsync(Address + "config", new MultipartFormDataContent { { new StringContent(""), "dummy" } });
    }

    /// <summary>Completes the running requests, makes a backup and closes the database.</summary>
    public async ValueTask DisposeAsync()
    {
        await ticks.DisposeAsync();
        // Otherwise the web server would wait until the clients close their sockets. A server with a single player ends with his game.
        server.Live.CloseAll(areGamesClosed: folder.StartsOver);
        await app.StopAsync();
        await app.DisposeAsync();
        try
        {
            folder.BackUp(server.Db);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or Microsoft.Data.Sqlite.SqliteException)
        {
            server.Log($"There is no new backup: {error.Message}");
        }
        server.Dispose();
        folder.Dispose();
    }

    /// <summary>
    /// Refuses addresses that aren't encrypted, unless they are local, and those that clients can't connect to.
    /// </summary>
    private static Uri CheckAddress(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var asked) || asked.Scheme is not ("http" or "https"))
            throw new DataFolderException($"\"{address}\" is no address. It looks like https://192.168.1.5:7440/");
        if (asked.Scheme == Uri.UriSchemeHttp && !asked.IsLoopback)
            throw new DataFolderException($"{address} can be reached by others, so it has to begin with https.");
        if (IPAddress.TryParse(asked.Host.Trim('[', ']'), out var ip) && (ip.Equals(IPAddress.Any) || ip.Equals(IPAddress.IPv6Any)))
            throw new DataFolderException($"{address} leads nowhere. Use the address by which the players reach this machine.");
        return asked;
    }

    private static WebApplication Build(Uri address, X509Certificate2? certificate, AddressLimits limits)
    {
        var builder = WebApplication.CreateEmptyBuilder(new());
        // The address can be that of a router, which forwards to this machine.
        var url = address.IsLoopback ? address.AbsoluteUri : $"https://*:{address.Port}";
        builder.WebHost.UseKestrelCore().UseUrls(url).ConfigureKestrel(options =>
        {
            options.AddServerHeader = false;
            options.Limits.MaxRequestBodySize = RequestHandler.MaxBytes;
            options.ConfigureEndpointDefaults(endpoint =>
            {
                // A connection of HTTP/2 would carry many requests at the same time.
                endpoint.Protocols = HttpProtocols.Http1;
                endpoint.Use(next => connection => Connect(connection, next, limits));
            });
            if (certificate is not null)
                options.ConfigureHttpsDefaults(https => https.ServerCertificate = certificate);
        });
        if (certificate is not null)
            builder.WebHost.UseKestrelHttpsConfiguration();
        // Signals are handled by the game.
        builder.Services.AddSingleton<IHostLifetime, ManualLifetime>();
        return builder.Build();
    }

    private static async Task Connect(ConnectionContext connection, ConnectionDelegate next, AddressLimits limits)
    {
        var address = (connection.RemoteEndPoint as IPEndPoint)?.Address;
        if (!limits.BeginConnection(address))
            return;
        try
        {
            await next(connection);
        }
        finally
        {
            limits.EndConnection(address);
        }
    }

    private sealed class ManualLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;
        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
