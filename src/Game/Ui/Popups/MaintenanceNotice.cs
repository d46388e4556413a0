namespace Hexbanner;

/// <summary>Tells that a part of the server is being mended, and until when if the server has said so.</summary>
internal static class MaintenanceNotice
{
    public const string Code = "maintenance_warning";

    public static void Show(RemoteError error) => AlertPopup.Create(error.extra.Int("accessTime", -1) is not -1 and var time
        ? Localization.GetMessageFormat("Duels2Popup.UpdateInProgress", time)
        : Localization.GetMessage("Duels2Popup.Maintenance"));
}
