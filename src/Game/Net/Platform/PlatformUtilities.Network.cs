using System.Net.NetworkInformation;

namespace Hexbanner;

public static partial class PlatformUtilities
{
    /// <summary>By cable or radio, which costs nothing, and not by way of a phone.</summary>
    public static bool IsOnLocalNetwork() => Array.Exists(NetworkInterface.GetAllNetworkInterfaces(), network =>
        network.OperationalStatus == OperationalStatus.Up
        && network.NetworkInterfaceType is not (NetworkInterfaceType.Loopback or NetworkInterfaceType.Ppp
            or NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2));

    /// <summary>The web page of the game in its store; empty when the server names no store.</summary>
    public static string storePageUrl =>
        GameConfig.storeUrl == "" ? "" : $"{GameConfig.storeUrl}?id={Uri.EscapeDataString(GameConfig.appId)}";

    /// <summary>Opens the store's web page, as a desktop has no store application.</summary>
    public static bool OpenStorePage() => storePageUrl != "" && OpenUrl(storePageUrl);
}
