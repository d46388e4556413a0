namespace Hexbanner;

public enum PlayerPlatform { Unknown, IOS, Android, Steam, WebGL, VK, Yandex }

public static partial class PlatformUtilities
{
    /// <summary>Android, as servers only know mobile platforms.</summary>
    public static PlayerPlatform GetPlatform() => PlayerPlatform.Android;

    /// <summary>Opens a mail draft with the text, as desktops have no share dialog.</summary>
    public static void Share(string message, string title) =>
        OpenUrl($"mailto:?subject={Uri.EscapeDataString(title)}&body={Uri.EscapeDataString(message)}");
}
