using System.Net;
using System.Net.Security;
using System.Security.Cryptography;

namespace Hexbanner;

/// <summary>The connections that all requests share. A test replaces them by a server in memory.</summary>
internal static class HttpTransport
{
    private static HttpMessageInvoker? made;

    public static HttpMessageInvoker current => made ??= new(MakeHandler());

    /// <summary>Null stands for real connections.</summary>
    public static void Use(HttpMessageHandler? handler) => made = handler is null ? null : new(handler);

    private static SocketsHttpHandler MakeHandler() => new()
    {
        Proxy = new ProxyOutsideThisMachine(),
        AllowAutoRedirect = false,
        ConnectTimeout = TimeSpan.FromSeconds(10),
        SslOptions = new() { RemoteCertificateValidationCallback = CheckCertificate },
    };

    /// <summary>A server that made its own certificate names it in the settings: then exactly this one is accepted.</summary>
    private static bool CheckCertificate(
        object sender, System.Security.Cryptography.X509Certificates.X509Certificate? certificate,
        System.Security.Cryptography.X509Certificates.X509Chain? chain, SslPolicyErrors errors) =>
        GameConfig.server.serverCertificate is { Length: > 0 } expected
            ? certificate is not null && string.Equals(
                Convert.ToHexString(SHA256.HashData(certificate.GetRawCertData())), expected, StringComparison.OrdinalIgnoreCase)
            : errors == SslPolicyErrors.None;

    /// <summary>The system's proxy, which by itself would also be asked for addresses of this machine.</summary>
    private sealed class ProxyOutsideThisMachine : IWebProxy
    {
        public ICredentials? Credentials { get; set; }

        public Uri? GetProxy(Uri destination) => destination.IsLoopback ? null : HttpClient.DefaultProxy.GetProxy(destination);

        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }
}
