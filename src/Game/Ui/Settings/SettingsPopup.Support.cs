using System.Runtime.InteropServices;

namespace Hexbanner;

/// <summary>A letter to the support that already tells what one would have to ask for.</summary>
public partial class SettingsPopup
{
    private const string Subject = "Support Request";
    private const string Unknown = "-";

    public static void AskSupport(QvButtonBase button)
    {
        if (!OpenSupport())
            AlertPopup.Create(Localization.GetMessage("Common.CantSendMessage"));
    }

    /// <summary>False when there is no address, or nothing that could write the letter.</summary>
    public static bool OpenSupport() => GameConfig.supportAddress != "" && PlatformUtilities.OpenUrl(
        $"mailto:{GameConfig.supportAddress}?subject={Uri.EscapeDataString(Subject)}&body={Uri.EscapeDataString(SupportBody())}");

    internal static string SupportBody()
    {
        var player = Player.current;
        var id = player.userId != 0 ? player.userId.ToString() : player.cache.userId ?? "0";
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
        return string.Join("\r\n", lines);
    }
}
