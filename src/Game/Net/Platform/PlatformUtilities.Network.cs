using System.Net.NetworkInformation;

namespace Hexbanner;

public static partial class PlatformUtilities
{
    /// <summary>Whether the device is connected by Ethernet or Wi-Fi, which have no data charges.</summary>
    public static bool IsOnLocalNetwork() => Array.Exists(NetworkInterface.GetAllNetworkInterfaces(), network =>
        network.OperationalStatus == OperationalStatus.Up
        && network.NetworkInterfaceType is not (NetworkInterfaceType.Loopback or NetworkInterfaceType.Ppp
            or NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2));

    /// <summary>The URL of the game's store page; empty if the server settings name no store.</summary>
    public static string storePageUrl =>
        GameConfig.storeUrl == "" ? "" : $"{GameConfig.storeUrl}?id={Uri.EscapeDataString(GameConfig.appId)}";

    /// <summary>Opens the store's web page, as a desktop has no store application.</summary>
    public static bool OpenStorePage() => storePageUrl != "" && OpenUrl(storePageUrl);
}
