namespace Hexbanner;

/// <summary>The player's place in his clan, about which others decide. The status in each reply of the server tells when it has changed.</summary>
internal static class ClanMembership
{
    private static ClansCache cache => Player.current.cache.clans;

    /// <summary>Tells the player what others have decided, if he doesn't know it yet.</summary>
    public static void TellNews()
    {
        if (cache.news is not var (key, clan))
            return;
        cache.ForgetNews();
        AlertPopup.CreateUntilRead(Localization.GetMessageFormat(key, clan.EscapeMarkup()));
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
