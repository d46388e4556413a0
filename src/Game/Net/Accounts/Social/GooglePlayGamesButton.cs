namespace Hexbanner;

/// <summary>
/// The button that signs in to Google Play Games and shows the sign-in state. Hidden on devices without that service.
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
