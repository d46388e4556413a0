namespace Hexbanner.Workbench;

/// <summary>A short visit of the lobby, from which the player enters the game.</summary>
internal static class LobbyVisit
{
    /// <summary>How long the lobby is visible. Few players find the button sooner.</summary>
    private const double Seconds = 0.5;

    /// <summary>Shows the lobby in real time, because the game uses this time to prepare the next screens.</summary>
    public static void Run()
    {
        Examples.all["lobby-guest"]();
        do
            WindowHost.Step();
        while (EngineObject.FindObjectOfType<Loader>() != null);
        // The preparation starts in the frame after the overlay has disappeared.
        WindowHost.Step();
        Thread.Sleep(TimeSpan.FromSeconds(Seconds));
    }
}
