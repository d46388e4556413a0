/*
 * Composes a mailto link with app, player and device details and asks the platform to open it.
 * AskSupport is the tap handler: it calls OpenSupport and shows an alert when that returns false.
 * OpenSupport escapes the subject and the text from SupportBody, so that a line break or an "&"
 * can't end its parameter early.
 */
using System.Runtime.InteropServices;

namespace Hexbanner;

/// <summary>Opens an e-mail to the support with the technical details already filled in.</summary>
public partial class SettingsPopup
{
    private const string Subject = "Support Request";
    private const string Unknown = "-";

    public static void AskSupport(QvButtonBase button)
    {
        if (!OpenSupport())
            AlertPopup.Create(Localization.GetMessage("Common.CantSendMessage"));
    }

    /// <summary>False when there is no support address, or no e-mail program.</summary>
    public static bool OpenSupport() => GameConfig.supportAddress != "" && PlatformUtilities.OpenUrl(
        $"mailto:{GameConfig.supportAddress}?subject={Uri.EscapeDataString(Subject)}&body={Uri.EscapeDataString(SupportBody())}");

    internal static string SupportBody()
    {
        var player = Player.current;
        // Prefers the ID of the player; while that is 0, the cached one is used, and "0" if the
        // cache has none either.
        var id = player.userId != 0 ? player.userId.ToString() : player.cache.userId ?? "0";
        // Shifting by 20 bits divides by 1,048,576, so 8,589,934,592 bytes are listed as 8192.
        var memory = GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20;
        string[] lines =
        [
            Localization.GetMessage("Common.DontModify"),
            "________",
            $"App: {GameConfig.appId}",
            $"OS: {RuntimeInformation.OSDescription}",
            $"Name: {player.cache.name ?? Unknown}",
            $"User ID: {id}",
            $"Installation ID: {GameConfig.installationId}",
            $"Version: {GameConfig.GetVersionString()}",
            $"Server: {GameConfig.serverId}",
            $"Game Language: {Localization.currentLocale}",
            $"Language: {PlatformExtrasManager.systemLanguage}",
            $"Country: {PlatformExtrasManager.systemCountry}",
            "________",
            $"Model: {Unknown}",
            $"CPUs: {Environment.ProcessorCount}, {RuntimeInformation.ProcessArchitecture}",
            $"Memory: {memory} MB",
            $"Video: 0 MB, {Unknown}, {Unknown}",
            "________",
            "",
            Localization.GetMessage("Common.EnterMessage"),
        ];
        // Mail bodies in mailto links expect CR LF as the line break; escaping turns it into
        // %0D%0A.
        return string.Join("\r\n", lines);
    }
}
