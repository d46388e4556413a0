/*
 * Makes a certificate the first time a folder needs one and loads that file from then on, because
 * a new key would change the fingerprint that clients compare.
 */
using System.Net;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Hexbanner.Server;

/// <summary>The self-signed certificate of a server. Its clients accept only this one.</summary>
internal static class ServerCertificate
{
    private const int Years = 20;

    /// <summary>
    /// The host matters only while the file is missing.
    /// </summary>
    public static X509Certificate2 Open(string folder, string host)
    {
        var path = Path.Combine(folder, "certificate.pfx");
        if (!File.Exists(path))
            AtomicFile.Write(path, Make(host), isSecret: true);
        return X509CertificateLoader.LoadPkcs12FromFile(path, null);
    }

    /// <summary>The SHA-256 hash that clients compare.</summary>
    public static string FingerprintOf(X509Certificate2 certificate) => Convert.ToHexString(SHA256.HashData(certificate.RawData));

    private static byte[] Make(string host)
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest("CN=Hexbanner", key, HashAlgorithmName.SHA256);
        var names = new SubjectAlternativeNameBuilder();
        // Uri.Host has brackets around an IPv6 address: "[::1]" becomes the address ::1, whereas
        // "localhost" can't be parsed and becomes a DNS name.
        if (IPAddress.TryParse(host.Trim('[', ']'), out var address))
            names.AddIpAddress(address);
        else
            names.AddDnsName(host);
        request.CertificateExtensions.Add(names.Build());
        var now = TimeProvider.System.GetUtcNow();
        using var certificate = request.CreateSelfSigned(now.AddDays(-1), now.AddYears(Years));
        // Includes the private key, without a password. That is why Open writes the file as a
        // secret and loads it with null.
        return certificate.Export(X509ContentType.Pkcs12);
    }
}
