namespace Hexbanner;

/// <summary>
/// Opens the developers' tools after some taps, where the settings of the server allow them and the server has marked the
/// device: anybody can write a mark into his own preferences.
/// </summary>
public partial class DeveloperModeButton : Component
{
    private const int EnoughTaps = 5;

    public int taps;

    internal static bool isAllowed => GameServerConfig.allowsDeveloperTools
        && (ProtectedStore.Has("Developer.ServerId") || Preferences.GetInt("Developer.Enabled") != 0);

    protected override void WhenStarted()
    {
        if (isAllowed)
            GetComponent<QvButtonBase>()!.Tap = OnTap;
    }

    private void OnTap(QvButtonBase button)
    {
        taps++;
        if (taps >= EnoughTaps && isAllowed)
            Loader.LoadLevel("dev_tools");
    }
}

/// <summary>Chooses a server for the next start.</summary>
public partial class DeveloperServerButton : Component
{
    public string? serverId;

    public void OnTap(QvButtonBase button)
    {
        if (GameConfig.SetServer(serverId))
            AlertPopup.Create(Localization.GetMessage("DeveloperServerButton.ReloadApp"));
    }
}
