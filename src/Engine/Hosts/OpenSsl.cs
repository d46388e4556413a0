using System.Runtime.InteropServices;

namespace Hexbanner.Engine;

/// <summary>
/// The system's OpenSSL library. On Linux, .NET uses it for all cryptography, and aborts the process without a word to the player if it
/// can't find it.
/// </summary>
public static partial class OpenSsl
{
    public const string Missing = $"{App.Name} needs OpenSSL 3 or 4. Please install its package, which is called \"libssl3\" on Ubuntu and Debian.";

    /// <summary>Has to be called before anything else uses cryptography. False if the system has no suitable version.</summary>
    public static bool TryLoad()
    {
        if (!OperatingSystem.IsLinux())
            return true;
        // By itself, the runtime only looks for version 3 and older ones. Environment.SetEnvironmentVariable doesn't reach its native code.
        if (!NativeLibrary.TryLoad("libssl.so.3", out _))
            _ = SetVariable("DOTNET_OPENSSL_VERSION_OVERRIDE", "4", overwrite: 0);
        try
        {
            return FindLibrary() != 0;
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // A runtime that was built differently, for example by a Linux distribution for its own OpenSSL.
            return true;
        }
    }

    [LibraryImport("libSystem.Security.Cryptography.Native.OpenSsl", EntryPoint = "CryptoNative_OpenSslAvailable")]
    private static partial int FindLibrary();

    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetVariable(string name, string value, int overwrite);
}
