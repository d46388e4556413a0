namespace Hexbanner;

/// <summary>Tells the player what happened to his saves, as soon as a screen is there that can.</summary>
internal sealed class SaveNotice : Component
{
    private string? waiting;

    /// <summary>Only the latest is told. The text may name the folder of the saves as {0}.</summary>
    public static void Show(string key)
    {
        var notice = FindObjectOfType<SaveNotice>();
        if (notice == null)
            notice = new GameObject("SaveNotice", SingletonRecovery.GetGlobalSingletonContainer()).AddComponent<SaveNotice>();
        notice.waiting = key;
    }

    protected override void EachFrame()
    {
        var hasScreen = GameScreen.current != null || LobbyScreen.current != null;
        if (waiting is null || !hasScreen || PopupBase.popupsCount > 0 || FindObjectOfType<Loader>() != null)
            return;
        AlertPopup.Create(Localization.GetMessageFormat(waiting, App.saveFolder));
        waiting = null;
    }
}
