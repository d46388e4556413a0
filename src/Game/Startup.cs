namespace Hexbanner;

/// <summary>What every host does before the first scene: the window, the tests and the workbench.</summary>
public static class Startup
{
    public const string FirstScene = "main";

    public static void Register()
    {
        Templates.AddFrom(typeof(Startup).Assembly);
        Scenes.AddFrom(typeof(Startup).Assembly);
        Examples.AddFrom(typeof(Startup).Assembly);
        ContentLibrary.Register();
        ConfigurationExtra.Initialize();
    }
}
