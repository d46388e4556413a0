using System.Net;
using System.Net.Security;
using System.Security.Cryptography;

namespace Hexbanner;

/// <summary>The HTTP client that all requests share. Tests replace it by an in-memory server.</summary>
internal static class HttpTransport
{
    private static HttpMessageInvoker? invoker;

    public static HttpMessageInvoker current => invoker ??= new(MakeHandler());

    /// <summary>Sends all requests to the given handler; null restores real connections.</summary>
    public static void Use(HttpMessageHandler? handler) => invoker = handler is null ? null : new(handler);

    private static SocketsHttpHandler MakeHandler() => new()
    {
        Proxy = new ProxyOutsideThisMachine(),
        AllowAutoRedirect = false,
        ConnectTimeout = TimeSpan.FromSeconds(10),
        SslOptions = new() { RemoteCertificateValidationCallback = CheckCertificate },
    };

    /// <summary>Accepts a self-signed certificate only if its fingerprint is in the server settings.</summary>
    private static bool CheckCertificate(
        object sender, System.Security.Cryptography.X509Certificates.X509Certificate? certificate,
        System.Security.Cryptography.X509Certificates.X509Chain? chain, SslPolicyErrors errors) =>
        GameConfig.server.serverCertificate is { Length: > 0 } expected
            ? certificate is not null && string.Equals(
                Convert.ToHexString(SHA256.HashData(certificate.GetRawCertData())), expected, StringComparison.OrdinalIgnoreCase)
            : errors == SslPolicyErrors.None;

    /// <summary>The system's proxy, bypassed for loopback addresses.</summary>
    private sealed class ProxyOutsideThisMachine : IWebProxy
    {
        public ICredentials? Credentials { get; set; }

        public Uri? GetProxy(Uri destination) => destination.IsLoopback ? null : HttpClient.DefaultProxy.GetProxy(destination);

        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }
}
