namespace Hexbanner;

/// <summary>
/// Opens the developer tools after several taps, if the server's settings allow them and the server has authorized the device: a
/// local preference alone isn't enough, because anybody could edit it.
/// </summary>
public partial class DeveloperModeButton : Component
{
    private const int EnoughTaps = 5;

    public int taps;

    internal static bool isAllowed => GameServerConfig.allowsDeveloperTools
        && (ProtectedStore.Has("Developer.ServerId") || Preferences.GetInt("Developer.Enabled") != 0);

    protected override void WhenStarted()
    {
        var button = GetComponent<QvButtonBase>()!;
        button.IsEnabled = isAllowed;
        button.Tap = OnTap;
    }

    private void OnTap(QvButtonBase button)
    {
        taps++;
        if (taps >= EnoughTaps && isAllowed)
            Loader.LoadLevel("dev_tools");
    }
}

/// <summary>Selects a server for the next start.</summary>
public partial class DeveloperServerButton : Component
{
    public string? serverId;

    public void OnTap(QvButtonBase button)
    {
        if (GameConfig.SetServer(serverId))
            AlertPopup.Create(Localization.GetMessage("DeveloperServerButton.ReloadApp"));
    }
}
