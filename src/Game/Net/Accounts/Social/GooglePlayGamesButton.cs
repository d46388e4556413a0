namespace Hexbanner;

/// <summary>Signs in to the games service of the device, and shows whether the player has.</summary>
public sealed class GooglePlayGamesButton : Component
{
    private const string SignedIn = "play_games_on";

    public QvSprite gamesIcon;

    protected override void WhenStarted()
    {
        if (GetComponent<QvButton>() is { } button)
            button.Tap = _ => PlatformExtrasManager.SignIn();
    }

    protected override void EachFrame()
    {
        if (PlatformExtrasManager.current.isSignedGames)
            gamesIcon.Play(SignedIn);
    }
}
