/*
 * Starts a real HTTPS host and checks that the client connects only while its settings name that
 * host's certificate. Each step changes the settings, drops the old connection and asks again.
 */
using Hexbanner.Server;

namespace Hexbanner.Tests;

using Task = System.Threading.Tasks.Task;

/// <summary>Real sockets: only these know certificates.</summary>
public class CertificateTests : GameTest
{
    [Fact]
    public async Task OnlyTheServersOwnCertificateIsAccepted()
    {
        // Port 0 lets the system pick a free port, so requests must use host.Address.
        await using var host = await ServerHost.Start(Path.Combine(App.saveFolder, "server"), "https://127.0.0.1:0/");
        GameServerConfig.Use(host.ClientSettings);
        Assert.Null(await Ask(host.Address));

        var forged = new JObject().AppendExtra(host.ClientSettings)!;
        forged["serverCertificate"] = new string('0', 64);
        GameServerConfig.Use(forged);
        // Or the open connection would serve again.
        HttpTransport.Use(null);
        Assert.NotNull(await Ask(host.Address));

        // A setting that is absent must be refused just like a wrong one.
        forged.Remove("serverCertificate");
        GameServerConfig.Use(forged);
        HttpTransport.Use(null);
        Assert.NotNull(await Ask(host.Address));
    }

    /// <summary>The error of the connection, if there is one.</summary>
    private static async Task<string?> Ask(string address)
    {
        using var exchange = new HttpExchange(new HttpRequestMessage(HttpMethod.Post, address + "config")
        {
            Content = new RemoteForm().Add("dummy", "").MakeContent(),
        });
        // Polls for at most about 20 seconds, then fails if there is still no result.
        for (var i = 0; i < 2000 && !exchange.isDone; i++)
            await Task.Delay(10);
        Assert.True(exchange.isDone);
        return exchange.error;
    }
}
