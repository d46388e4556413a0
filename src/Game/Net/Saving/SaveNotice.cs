namespace Hexbanner;

/// <summary>Shows the player a message about damaged or failed saves, as soon as a screen can show it.</summary>
internal sealed class SaveNotice : Component
{
    /// <summary>The most important one: without his account, a guest can't continue on the server either.</summary>
    public const string NoAccount = "SaveNotice.NoAccount";

    private string? waiting;

    /// <summary>Only the latest message is shown. Its text may contain {0} for the save folder.</summary>
    public static void Show(string key)
    {
        var notice = FindObjectOfType<SaveNotice>();
        if (notice == null)
            notice = new GameObject("SaveNotice", SingletonRecovery.GetGlobalSingletonContainer()).AddComponent<SaveNotice>();
        if (notice.waiting != NoAccount)
            notice.waiting = key;
    }

    protected override void EachFrame()
    {
        var hasScreen = GameScreen.current != null || LobbyScreen.current != null;
        if (waiting is null || !hasScreen || PopupBase.popupsCount > 0 || FindObjectOfType<Loader>() != null)
            return;
        var shown = waiting;
        // Not before he has read it: a change of the scene can take it away.
        AlertPopup.Create(Localization.GetMessageFormat(shown, App.saveFolder)).onClose = _ => waiting = waiting == shown ? null : waiting;
    }
}
