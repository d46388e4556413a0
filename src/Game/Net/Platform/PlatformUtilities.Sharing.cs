namespace Hexbanner;

public enum PlayerPlatform { Unknown, IOS, Android, Steam, WebGL, VK, Yandex }

public static partial class PlatformUtilities
{
    /// <summary>The one that the servers know this client as.</summary>
    public static PlayerPlatform GetPlatform() => PlayerPlatform.Android;

    /// <summary>Begins a letter with the text: a desktop has no other way to share it.</summary>
    public static void Share(string message, string title) =>
        OpenUrl($"mailto:?subject={Uri.EscapeDataString(title)}&body={Uri.EscapeDataString(message)}");
}
