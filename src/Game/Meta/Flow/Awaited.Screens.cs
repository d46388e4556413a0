// Screens that settings and accounts ask for, until they land themselves: delete this file then.
namespace Hexbanner;

public partial class MetagameScreen : Component
{
    public static MetagameScreen? current;

    public virtual bool Save(out ISaveManagerSaveResult? save, bool createLoadingPopup)
    {
        save = null;
        return false;
    }
}

public static class LobbyScreen
{
    public static Component? current => null;
    public static void TryAgain() { }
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
