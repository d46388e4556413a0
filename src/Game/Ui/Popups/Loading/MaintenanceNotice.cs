namespace Hexbanner;

/// <summary>Explains that a part of the server is under maintenance, and until when, if the server has sent a time.</summary>
internal static class MaintenanceNotice
{
    public const string Code = "maintenance_warning";

    public static void Show(RemoteError error) => AlertPopup.Create(error.extra.Int("accessTime", -1) is not -1 and var time
        ? Localization.GetMessageFormat("Duels2Popup.UpdateInProgress", time)
        : Localization.GetMessage("Duels2Popup.Maintenance"));
}
