namespace Hexbanner;

/// <summary>
/// Signs in to the games service of the device, and shows whether the player has. Without such a service there is no button.
/// </summary>
public sealed class GooglePlayGamesButton : Component
{
    private const string SignedIn = "play_games_on";

    public QvSprite gamesIcon;

    protected override void WhenStarted()
    {
        gameObject.SetActive(NativePluginManager.plugins is not null);
        if (GetComponent<QvButtonBase>() is { } button)
            button.Tap = _ => PlatformExtrasManager.SignIn();
    }

    protected override void EachFrame()
    {
        if (PlatformExtrasManager.current.isSignedGames)
            gamesIcon.Play(SignedIn);
    }
}
