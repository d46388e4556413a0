namespace Hexbanner;

/// <summary>The player's place in his clan, about which others decide. The status in each reply of the server tells when it has changed.</summary>
internal static class ClanMembership
{
    private static ClansCache cache => Player.current.cache.clans;

    /// <summary>
    /// Tells the player what others have decided, if he doesn't know it yet. Until he has closed the message, also the next scene and the
    /// next start of the game show it.
    /// </summary>
    public static void TellNews()
    {
        if (cache.news is not { } news)
            return;
        var message = Localization.GetMessageFormat(news.key, news.clan.EscapeMarkup());
        if (EngineObject.FindObjectsOfType<AlertPopup>().Exists(open => open.message == message))
            return;
        AlertPopup.Create(message).onClose = _ =>
        {
            if (cache.news != news)
                return;
            cache.ForgetNews();
            SaveManager.SaveCache(Player.current);
        };
    }

    /// <summary>Closes a window of the player's clan as soon as he no longer belongs to it.</summary>
    public static void CloseWithoutClan(this Popup window)
    {
        var clan = cache.id;
        window.Listen(Player.current.onRemoteStatusChanged, _ =>
        {
            if (cache.id == clan)
                return;
            window.Close();
            TellNews();
        });
    }
}
