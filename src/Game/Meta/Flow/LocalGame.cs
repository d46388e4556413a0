namespace Hexbanner;

/// <summary>Until there is a server to sign in with: the game of this device goes on, or a new one begins.</summary>
public static class LocalGame
{
    /// <summary>Loads the saved game unless one is running. False when there is none: the player is new.</summary>
    public static bool Continue(Player player)
    {
        if (player.currentFaction is null)
            Load(player);
        // Nobody takes the log, which would grow with every save.
        player.LogRecover(null);
        return player.currentFaction is not null;
    }

    private static void Load(Player player)
    {
        var kept = SaveManager.Load();
        var login = player.Login(kept, null);
        if (kept.HasData)
            player.hostBehaviour.StartCoroutine(login);
        if (login.Result != PlayerLoginResult.UpdateRequired)
            return;
        Log.Warning("The saved game needs a newer version. It stays as it is, and this one isn't saved.");
        player.InitializeStartFaction(CreatureFaction.Knights);
    }

    /// <summary>A new game, at the first level and with two stacks.</summary>
    public static void Begin(Player player, CreatureFaction faction)
    {
        player.hostBehaviour.StartCoroutine(player.StartNewGame(faction));
        Remote.SetRemoteSession(Remote.LocalSession);
        player.isOnline = true;
    }
}
