// The start of the game, its screens and the map with its campaigns, as far as others ask for them. Until these land
// themselves one battle follows the other: delete this file then.
namespace Hexbanner;

public static class LoaderScreen
{
    public static void TryLogin() { }
    public static void InitializeGame() { }
    public static void Restart() => Loader.LoadLevel(Startup.FirstScene);
}

public abstract class HelpCampaignBattleConfiguration : RaidbossBattleConfiguration { public string campaign = "", battle = ""; }

public static class LobbyScreen
{
    public static Component? current => null;
    public static bool sOfferRegistration;
    public static void TryAgain() { }
    public static void Logout(RemoveMode full, string? errorCode) => Loader.LoadLevel(Startup.FirstScene);
}

public static class ChangeResolutionScreen
{
    public static void ChangeResolution(int width, int height, bool fullScreen, int vSync)
    {
        Screen.SetResolution(width, height, fullScreen);
        Screen.verticalSync = vSync != 0;
    }
}

internal static class DeveloperTools
{
    [Scene("dev_tools")]
    private static void Build() => Scenes.Load("lobby");
}

public static class UpdateGameScreen { public static void LaunchUpdate() => PlatformUtilities.OpenStorePage(); }
