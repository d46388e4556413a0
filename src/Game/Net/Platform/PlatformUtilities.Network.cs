using System.Net.NetworkInformation;

namespace Hexbanner;

public static partial class PlatformUtilities
{
    /// <summary>By cable or radio, which costs nothing, and not by way of a phone.</summary>
    public static bool IsOnLocalNetwork() => Array.Exists(NetworkInterface.GetAllNetworkInterfaces(), network =>
        network.OperationalStatus == OperationalStatus.Up
        && network.NetworkInterfaceType is not (NetworkInterfaceType.Loopback or NetworkInterfaceType.Ppp
            or NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2));

    /// <summary>There is no store's program on a desktop, so its page is opened.</summary>
    public static bool OpenStorePage() =>
        GameConfig.storeUrl != "" && OpenUrl($"{GameConfig.storeUrl}?id={Uri.EscapeDataString(GameConfig.appId)}");
}
