namespace Hexbanner;

/// <summary>What every host does before the first scene: the window, the tests and the workbench.</summary>
public static class Startup
{
    public static void Register()
    {
        Templates.AddFrom(typeof(Startup).Assembly);
        Scenes.AddFrom(typeof(Startup).Assembly);
        ConfigurationExtra.Initialize();
    }
}
