namespace Hexbanner;

/// <summary>What every host does before the first scene: the window, the tests and the workbench.</summary>
public static class Startup
{
    public static void Register()
    {
        Templates.AddFrom(typeof(Startup).Assembly);
        Scenes.AddFrom(typeof(Startup).Assembly);
        Examples.AddFrom(typeof(Startup).Assembly);
        ContentLibrary.Register();
        ShowcaseEffect.Register();
        ConfigurationExtra.Initialize();
    }

    /// <summary>
    /// The first popup of a run takes much longer than all others. So one is opened before the first scene, which takes
    /// it away after a frame in which it can't be seen.
    /// </summary>
    public static void OpenFirstScene()
    {
        Kit.WarmUp();
        Popup.Spawn(Popup.Prototype<AlertPopup>());
        Scenes.Load(PreloaderScreen.SceneName);
    }
}
