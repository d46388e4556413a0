namespace Hexbanner;

/// <summary>
/// Settings for developers: the server and the push notification tags for the next start, and the test mode of live battles.
/// </summary>
public sealed class DevToolsScreen : GameScreen
{
    /// <summary>The key of a preference, not of a localized text.</summary>
    private static readonly string DevPvpMode = typeof(DevToolsScreen).Name + ".DevPvpMode";

    public QvTextMesh serverLabel;
    public Transform serverButtons;
    public Func<Transform, string, int, ButtonLook, QvButtonBase> serverButtonPrototype;
    public InputField tagsInput;
    public QvButtonBase tagsApply, close, reset, devPvp;
    public QvSprite devPvpTick;

    /// <summary>In this mode the player is only matched with other developers.</summary>
    public static bool devPvpModeEnabled
    {
        get => Preferences.GetInt(DevPvpMode) != 0;
        set
        {
            if (value)
                Preferences.SetInt(DevPvpMode, 1);
            else
                Preferences.Delete(DevPvpMode);
            Preferences.Save();
        }
    }

    protected override void WhenStarted()
    {
        if (!DeveloperModeButton.isAllowed)
        {
            Scenes.Load("lobby");
            return;
        }
        serverLabel.text += " " + GameConfig.serverId;
        AddServers();
        tagsInput.text = GameConfig.customPushNotificationTags ?? "";
        tagsApply.Tap = _ => GameConfig.customPushNotificationTags = tagsInput.text;
        devPvpTick.opacity = devPvpModeEnabled ? 1 : 0;
        devPvp.Tap = _ =>
        {
            devPvpModeEnabled = !devPvpModeEnabled;
            devPvpTick.opacity = devPvpModeEnabled ? 1 : 0;
        };
        close.Tap = _ => Loader.LoadLevel("lobby");
        reset.Tap = _ => Reset();
        Loader.FinishLoading().Hide();
    }

    private void AddServers()
    {
        var ids = GameServerConfig.GetDeveloperServerList();
        for (var i = 0; i < ids.Count; i++)
        {
            var look = ids[i] == GameConfig.serverId ? ButtonLook.Go : ButtonLook.Info;
            var button = serverButtonPrototype(serverButtons, ids[i], i, look);
            var choice = button.gameObject.AddComponent<DeveloperServerButton>();
            choice.serverId = ids[i];
            button.Tap = choice.OnTap;
        }
        serverButtonPrototype(serverButtons, Localization.GetMessage("DevToolsScreen.Reset"), ids.Count, ButtonLook.Danger).Tap = _ =>
        {
            if (GameConfig.SetServer(null))
                TellReload();
        };
    }

    private void Reset()
    {
        Preferences.Delete(GameConfig.DeveloperMode);
        Preferences.Save();
        GameConfig.SetServer(null);
        GameServerConfig.SetServerKeys(null);
        GameConfig.customPushNotificationTags = null;
        tagsInput.text = "";
        TellReload().onClose = _ => Loader.LoadLevel("lobby");
    }

    private static AlertPopup TellReload() => AlertPopup.Create(Localization.GetMessage("DevToolsScreen.SettingsAfterReload"));

    [Scene("dev_tools")]
    private static void Build() => Instantiate(Templates.Load<DevToolsScreen>("Screens/DevTools")!);

    [Template("Screens/DevTools")]
    private static DevToolsScreen Template()
    {
        const float Width = 820, Left = -360;
        var root = new GameObject("DevToolsScreen");
        ScreenPicture.AddTitle(root.transform);
        var at = Kit.Group(root.transform, "panel", z: 40);
        Kit.Panel(at, 0, 0, Width, 560);
        return root.AddComponent<DevToolsScreen>(it =>
        {
            Kit.Ribbon(at, Localization.GetMessage("DevToolsScreen.Title"), 0, 280, maxWidth: 500);
            it.serverLabel = Kit.Label(
                at, Localization.GetMessage("DevToolsScreen.Server"), Left, 200, TextLook.PaperBold, 24, TextAnchor.MiddleLeft);
            it.serverButtons = Kit.Group(at, "servers", Left, 140);
            it.serverButtonPrototype = static (list, text, index, look) =>
                Kit.Button(list, text, 85 + index % 4 * 180, index / 4 * -60, 170, 50, look);
            it.tagsInput = Kit.TextField(at, "", -90, -50, width: 540, 200, Localization.GetMessage("DevToolsScreen.Tags"));
            it.tagsApply = Kit.Button(at, Localization.GetMessage("DevToolsScreen.Apply"), 280, -50, 160, 54, ButtonLook.Info);
            (it.devPvp, it.devPvpTick) = Kit.CheckBox(at, Localization.GetMessage("DevToolsScreen.Pvp"), Left, -126, width: 600);
            it.reset = Kit.Button(at, Localization.GetMessage("DevToolsScreen.ResetAll"), -130, -216, 300, 60, ButtonLook.Danger);
            it.close = Kit.Button(at, Localization.GetMessage("DevToolsScreen.Close"), 190, -216, 240, 60, ButtonLook.Plain);
            it.close.TriggerOnCancel = true;
        });
    }

    [Example("dev-tools")]
    private static void Show()
    {
        GameServerConfig.allowsDeveloperTools = true;
        Preferences.SetInt(GameConfig.DeveloperMode, 1);
        Build();
    }
}
