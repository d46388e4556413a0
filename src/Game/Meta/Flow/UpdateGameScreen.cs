/*
 * Shows one panel on the title picture with a reason, optional error codes and at most one button.
 * Callers set the static status and codes and then load the scene, because the screen object
 * doesn't exist before that. Show takes the status, waits for the player and the textures behind
 * the loading overlay, and lets Explain fill in the panel before the overlay is hidden. The
 * template already holds the text and button for an available update, so Explain only changes them
 * for other reasons.
 */
using System.Collections;

namespace Hexbanner;

public enum UpdateGameScreenStatus
{
    /// <summary>
    /// The order matters: Explain compares with CantConnectVK, and that value and all after it lose
    /// the button and ask the player to reload. A new reason that allows a restart must stand
    /// before it.
    /// </summary>
    UpdateAvailable, ServerMaintenance, ServerOffline, ExceededOffline, CantConnectVK, CantConnectServer, CantConnectGame,
    CantConnectYandex,
}

/// <summary>Tells why the game can't continue, and offers to update or restart it.</summary>
public sealed class UpdateGameScreen : SingletonBehaviour<UpdateGameScreen>
{
    private const float Width = 372;

    /// <summary>The reason; set before this scene is loaded.</summary>
    public static UpdateGameScreenStatus status;

    /// <summary>Shown below the message, so that players can quote them to the support.</summary>
    public static string errorCode = "", detailErrorCode = "";

    public QvTextMesh versionLabel, label, codeLabel, buttonLabel;
    public QvButtonBase button;

    /// <summary>
    /// Static fields outlive the scene, so a reset of the world has to put them back to their
    /// defaults.
    /// </summary>
    static UpdateGameScreen() => World.onReset += () =>
    {
        status = UpdateGameScreenStatus.UpdateAvailable;
        errorCode = "";
        detailErrorCode = "";
    };

    public static void LaunchUpdate() => PlatformUtilities.OpenStorePage();

    protected override void DoAwake()
    {
        // The scene can be entered before the game was initialized. Show waits for isLoaded, so
        // the loading has to be started here.
        if (!Player.current.isLoaded)
            LoaderScreen.InitializeGame();
    }

    protected override void WhenStarted() => StartCoroutine(Show());

    private IEnumerator Show()
    {
        // The reason is used up here, before the first wait. If the scene is loaded again without
        // a new reason, it offers the update.
        var shown = status;
        status = UpdateGameScreenStatus.UpdateAvailable;
        versionLabel.text = GameConfig.GetVersionString();
        // The overlay is kept until the texts are set, so the player doesn't see the template's
        // update message before the real reason.
        var overlay = Loader.FinishLoading();
        while (!Player.current.isLoaded || QvTextureManager.current.isLoading)
            yield return null;
        Explain(shown);
        overlay.Hide();
    }

    private void Explain(UpdateGameScreenStatus shown)
    {
        if (shown == UpdateGameScreenStatus.UpdateAvailable)
        {
            // Without a store page the button would lead nowhere, so only the message stays.
            if (PlatformUtilities.storePageUrl == "")
                Destroy(button.gameObject);
            else
                button.Tap = _ => LaunchUpdate();
            return;
        }
        var message = Localization.GetMessage(GetMessageKey(shown));
        // For these reasons the message gets a second line about reloading, and the error codes
        // aren't shown.
        if (shown >= UpdateGameScreenStatus.CantConnectVK)
        {
            label.text = message + "\n" + Localization.GetMessage("VKRegisterProvider.TryReloadGame");
            Destroy(button.gameObject);
            return;
        }
        // Empty codes are dropped, so no separator is left over: "no_host" alone stays "no_host",
        // while two codes are joined as "first / second".
        string[] codes = [errorCode, detailErrorCode];
        label.text = message;
        codeLabel.text = string.Join(" / ", codes.Where(code => code != ""));
        buttonLabel.text = Localization.GetMessage("UpdateGameScreen.Again");
        button.Tap = _ => LoaderScreen.Restart();
    }

    /// <summary>
    /// The last arm serves ServerOffline, and also UpdateAvailable when TextKeys goes through all
    /// values; Explain returns before it asks for that one.
    /// </summary>
    private static string GetMessageKey(UpdateGameScreenStatus shown) => shown switch
    {
        UpdateGameScreenStatus.ServerMaintenance => "UpdateGameScreen.TechIssues",
        UpdateGameScreenStatus.ExceededOffline => "UpdateGameScreen.OfflineGame",
        UpdateGameScreenStatus.CantConnectVK => "VKRegisterProvider.CantConnectVK",
        UpdateGameScreenStatus.CantConnectServer => "VKRegisterProvider.CantConnectServer",
        UpdateGameScreenStatus.CantConnectGame => "VKRegisterProvider.CantConnectGame",
        UpdateGameScreenStatus.CantConnectYandex => "RegisterProvider.CantConnectYandex",
        _ => PlatformUtilities.IsOnLocalNetwork() ? "UpdateGameScreen.CantConnect2" : "UpdateGameScreen.CantConnect",
    };

    /// <summary>
    /// The last arm of GetMessageKey gives one of two keys, depending on the network at that
    /// moment. CantConnect2 is appended so that it is listed in any case.
    /// </summary>
    [TextKeys]
    private static IEnumerable<string> TextKeys() =>
        Enum.GetValues<UpdateGameScreenStatus>().Select(GetMessageKey).Append("UpdateGameScreen.CantConnect2");

    [Scene("update_game")]
    [Example("update-game")]
    private static void Build() => Instantiate(Templates.Load<UpdateGameScreen>("Screens/UpdateGame")!);

    [Template("Screens/UpdateGame")]
    private static UpdateGameScreen Template()
    {
        var root = new GameObject("UpdateGameScreen");
        var at = root.transform;
        var background = ScreenPicture.AddTitle(at);
        var column = Kit.Group(at, "column", ScreenPicture.Column, z: 40);
        background.Pin(column);
        Kit.Panel(column, 0, -160, Width, 330);
        return root.AddComponent<UpdateGameScreen>(it =>
        {
            it.label = Kit.Localized(column, "UpdateGameScreen.UpdateAvailable", 0, -116, TextLook.Paper, 22, wrapWidth: Width - 50);
            it.codeLabel = Kit.Label(column, "", 0, -222, TextLook.PaperNote, 14);
            it.button = Kit.Button(column, Localization.GetMessage("UpdateGameScreen.Update"), 0, -270, 240, 62, ButtonLook.Main);
            // Explain changes this text to "again" when the button restarts the game instead of
            // opening the store.
            it.buttonLabel = it.button.GetComponentInChildren<QvTextMesh>(true)!;
            it.versionLabel = Kit.Label(column, "", 0, -356, TextLook.Button, 18);
        });
    }

    [Example("update-game-offline")]
    private static void ShowOffline()
    {
        status = UpdateGameScreenStatus.ServerOffline;
        errorCode = "no_host";
        Build();
    }

    [Example("update-game-long")]
    private static void ShowLongest()
    {
        status = UpdateGameScreenStatus.ExceededOffline;
        errorCode = "exceeded offline";
        detailErrorCode = "EMPTY DETAIL exceeded";
        Build();
    }
}
