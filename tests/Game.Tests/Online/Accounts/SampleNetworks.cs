using Hexbanner.Server;

namespace Hexbanner.Tests;

/// <summary>Simulates the plugins for VK, Facebook and Google Play Games, and the token verification of these networks.</summary>
internal sealed class SampleNetworks : ISignInCheck
{
    public const string Known = "token of ";

    private readonly SamplePlugins plugins = new();

    /// <summary>The token that the next sign-in returns; null if the player cancels it.</summary>
    public string? next = Known + "Aldwin";

    /// <summary>The token of the current network session; null without one.</summary>
    public string? session;

    public SampleNetworks()
    {
        plugins["VKManager", "isLoggedIn"] = plugins["FacebookManager", "isLoggedIn"] = _ => session is not null;
        plugins["VKManager", "deauthorize"] = plugins["FacebookManager", "logOut"] = _ => (session = null)!;
        plugins["VKManager", "getCurrentToken"] = _ => session is null ? null : ToToken(session);
        plugins["VKManager", "authorize"] = _ => SignIn() ? Tell("_QvVK_OnSdkReceivedNewToken_A") : Tell("_QvVK_OnSdkUserDeniedAccess_A");
        plugins["FacebookManager", "getAccessToken"] = _ => session;
        plugins["FacebookManager", "logInWithReadPermissions"] = _ =>
        {
            SignIn();
            return plugins.Send("QvFacebookManager", "_QvFacebook_Request_Callback", null);
        };
        plugins["Extras", "googlePlayPcGetAccessToken"] = _ =>
        {
            if (SignIn())
                SamplePlugins.Say("PlatformExtras", "_Report_AccessToken", session!);
            return null;
        };
    }

    public string? FindOwner(int registration, string token, string identity) =>
        token.StartsWith(Known, StringComparison.Ordinal) ? token[Known.Length..] : null;

    private bool SignIn() => (session = next) is not null;

    private JValue Tell(string message) => plugins.Send("QvVKManager", message, ToToken(session ?? ""))!;

    private static JObject ToToken(string secret) => new() { ["userId"] = "7", ["accessToken"] = secret };
}
