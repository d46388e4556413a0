using System.Collections;

namespace Hexbanner;

public sealed partial class LoaderScreen
{
    /// <param name="save">The game on this device, if there is one that can go on.</param>
    private IEnumerator OpenSession(ISaveManagerLoadResult? save)
    {
        var isOffline = false;
        using (var config = Remote.GetConfig())
        {
            yield return config;
            if (config.status == RemoteRequestStatus.OK)
                GameConfig.Load(config.result);
            // After a time-out the server may be there: the next screen lets the player try again.
            else
                isOffline = config.error is { code: not "http_timeout" } error && error.CheckOffline();
            if (!_initializeOnly && !CanGoOn(config, isOffline && save is not null))
                yield break;
        }
        var isOnlyCopy = save is not null && (isOffline || save.CheckImportant());
        if (save is not null && (isOnlyCopy || !_initializeOnly))
            yield return Continue(save, isOnlyCopy);
        else if (_initializeOnly)
            Scenes.Load(_returnScene!);
        else
            yield return SignIn(null);
    }

    /// <summary>Otherwise another screen says why not.</summary>
    private static bool CanGoOn(RemoteRequest config, bool canPlayOffline)
    {
        if (config.error is { } error)
        {
            if (!canPlayOffline)
                LoadErrorScreen(
                    error.code == "maintenance" ? UpdateGameScreenStatus.ServerMaintenance : UpdateGameScreenStatus.ServerOffline,
                    error.code, error.detail ?? "");
            return canPlayOffline;
        }
        var isAccepted = GameConfig.serverApiVersions.Contains(GameConfig.ApiVersion)
            && GameConfig.clientVersion >= GameConfig.serverMinClientVersion;
        if (!isAccepted)
            LoadErrorScreen(
                GameConfig.serverApiVersions.All(version => version < GameConfig.ApiVersion)
                    ? UpdateGameScreenStatus.ServerMaintenance
                    : UpdateGameScreenStatus.UpdateAvailable,
                "OK config", "EMPTY DETAIL config");
        return isAccepted;
    }

    private IEnumerator SignIn(string? oldSessionToken)
    {
        var provider = RegisterProvider.GetRegisterProvider(player.cache.registerType, true);
        // One frame is enough for those that have to start first; a guest's is never ready, and needs nothing.
        if (!provider.isInitialized)
            yield return null;
        yield return provider.QuickLogin(this, oldSessionToken);
        LeaveSignedIn();
    }

    /// <summary>A guest comes to the lobby first, where he can make an account of his game.</summary>
    private void LeaveSignedIn()
    {
        var isGuest = player.cache.registerType == RegisterProvider.Guest;
        Scenes.Load(!player.isOnline || (isGuest && _returnScene is null) ? Lobby : _returnScene ?? City);
    }

    /// <summary>
    /// Goes on with the game of this device, which also holds the small changes that the server isn't told of, such as the
    /// order of the squad.
    /// </summary>
    /// <param name="isOnlyCopy">It holds what the server hasn't received, or the server can't be reached.</param>
    private IEnumerator Continue(ISaveManagerLoadResult save, bool isOnlyCopy)
    {
        using var request = Remote.ContinueGame(save.SessionToken);
        yield return request;
        if (request.error is { } refusal && !refusal.CheckOffline())
        {
            // The server's own copy will do.
            if (!isOnlyCopy)
                yield return SignIn(save.SessionToken);
            else
                LoadLobby(refusal.code == "not_authenticated" ? refusal.code : "cant_continue");
            yield break;
        }
        var login = player.Login(save, request);
        yield return login;
        var isOverdue = request.status != RemoteRequestStatus.OK
            && player.lastTimeSaveUtc.AddSeconds(SaveManager.OfflineLimit) < Clock.utcNow;
        if (login.Result == PlayerLoginResult.OK && !isOverdue)
        {
            player.Save(false);
            if (isOnlyCopy)
                Scenes.Load(_returnScene ?? City);
            else
                LeaveSignedIn();
            yield break;
        }
        yield return player.Logout(RemoveMode.None);
        if (login.Result == PlayerLoginResult.OK)
            LoadErrorScreen(UpdateGameScreenStatus.ExceededOffline, "exceeded offline", "EMPTY DETAIL exceeded");
        else
            LoadLobby(LobbyScreen.GetLoginError(login.Result));
    }

    private static void LoadLobby(string error)
    {
        LobbyScreen.error = error;
        Scenes.Load(Lobby);
    }
}
