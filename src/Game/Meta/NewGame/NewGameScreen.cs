using System.Collections;

namespace Hexbanner;

/// <summary>After the first battle the player chooses the faction with which his game begins.</summary>
public sealed partial class NewGameScreen : SingletonBehaviour<NewGameScreen>
{
    public const string SceneName = "new_game";

    /// <summary>Through whom the player has signed in on his way here; the next new game belongs to that account.</summary>
    public static int s_idProvider;

    public Backdrop background;
    public QvButtonBase knightsButton, piratesButton;

    /// <summary>Begins with the Northerners.</summary>
    public QvButtonBase academyButton;

    static NewGameScreen() => World.forgotten += () => s_idProvider = RegisterProvider.Guest;

    protected override void WhenStarted() => StartCoroutine(Show());

    private IEnumerator Show()
    {
        QvSoundManager.current.PlayMusic(Tables.CityMusic[GlobalRandom.Range(0, Tables.CityMusic.Length)], true);
        PlatformExtrasManager.LogSuccessfulTutorial(StartTutorial.EventName);
        var overlay = Loader.FinishLoading();
        do
            yield return null;
        while (!Player.current.isLoaded || QvTextureManager.current.isLoading);
        overlay.Hide();
        knightsButton.Tap = _ => StartCoroutine(StartNewGame(CreatureFaction.Knights));
        academyButton.Tap = _ => StartCoroutine(StartNewGame(CreatureFaction.Northern));
        piratesButton.Tap = _ => StartCoroutine(StartNewGame(CreatureFaction.Pirates));
    }

    /// <summary>Never replaces a game that is there. The new one is saved at once, so that nobody is asked twice.</summary>
    public IEnumerator StartNewGame(CreatureFaction faction)
    {
        knightsButton.IsEnabled = academyButton.IsEnabled = piratesButton.IsEnabled = false;
        if (!LocalGame.Continue(Player.current))
            LocalGame.Begin(Player.current, faction);
        var save = SaveManager.Save(Player.current, true);
        yield return save;
        Loader.LoadLevel(Startup.FirstScene);
    }
}
