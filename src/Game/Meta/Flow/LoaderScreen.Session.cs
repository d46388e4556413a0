using System.Collections;

namespace Hexbanner;

public sealed partial class LoaderScreen
{
    /// <param name="save">The local save, or null if it can't be continued.</param>
    private IEnumerator OpenSession(ISaveManagerLoadResult? save)
    {
        var isOffline = false;
        using (var config = Remote.GetConfig())
        {
            yield return config;
            // Somebody else at this address has sent too many requests. The last known configuration stays in use.
            var isKnown = config.error?.code == "too_often";
            if (isKnown)
                GameConfig.isConfigured = true;
            else if (config.status == RemoteRequestStatus.OK)
                GameConfig.Load(config.result);
            // After a time-out the server may still be available, so the player can try again on the next screen.
            else
                isOffline = config.error is { code: not "http_timeout" } error && error.CheckOffline();
            if (!_initializeOnly && !isKnown && !CanGoOn(config, isOffline && save is not null))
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

    /// <summary>Returns false after loading a screen that shows the reason.</summary>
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
        // Providers that need initialization take one frame. The provider for guests is never initialized, and doesn't need to
        // be.
        if (!provider.isInitialized)
            yield return null;
        var operation = provider.QuickLogin(this, oldSessionToken);
        yield return operation;
        if (operation.IsAccountLost)
            yield return CreateAccountAgain(provider);
        LeaveSignedIn();
    }

    /// <summary>
    /// The server has lost the account. If the game is on this device, it goes on with a new account, which gets the same address and
    /// password.
    /// </summary>
    private IEnumerator CreateAccountAgain(RegisterProvider provider)
    {
        var save = SaveManager.Load();
        if (!IsUsable(save) || save.RecoverPlayer(player, null) != PlayerReadResult.OK)
        {
            yield return player.Logout(RemoveMode.SaveCacheDelete);
            LobbyScreen.error = "wipe_server";
            yield break;
        }
        var (name, email, password) = (player.cache.name, player.cache.remoteEmail, player.cache.encryptedPassword);
        using var request = Remote.NewGame(player.faction);
        yield return request;
        var login = player.Login(request);
        if (request.status == RemoteRequestStatus.OK)
            yield return login;
        if (login.Result != PlayerLoginResult.OK)
        {
            yield return player.Logout(RemoveMode.None);
            LobbyScreen.error = LobbyScreen.GetLoginError(login.Result);
            yield break;
        }
        player.cache.remoteToken = request.result.String("token");
        SaveManager.SaveCache(player);
        if (provider is EmailRegisterProvider)
            yield return EmailRegisterProvider.RegisterAgain(name, email, password);
        SaveNotice.Show("SaveNotice.NewAccount");
    }

    /// <summary>Guests go to the lobby, where they can register.</summary>
    private void LeaveSignedIn()
    {
        var isGuest = player.cache.registerType == RegisterProvider.Guest;
        Scenes.Load(!player.isOnline || (isGuest && _returnScene is null) ? Lobby : _returnScene ?? City);
    }

    /// <summary>
    /// Continues the local save. It also contains small changes that aren't sent to the server at once, such as the order of the
    /// squad.
    /// </summary>
    /// <param name="isOnlyCopy">True if the server lacks changes of this save, or can't be reached.</param>
    private IEnumerator Continue(ISaveManagerLoadResult save, bool isOnlyCopy)
    {
        using var request = Remote.ContinueGame(save.SessionToken);
        yield return request;
        if (request.error is { } refusal && !refusal.CheckOffline())
        {
            // The sign-in takes the newer one of this save and the server's copy.
            if (!isOnlyCopy || refusal.code == "not_authenticated")
                yield return SignIn(save.SessionToken);
            else
                LoadLobby("cant_continue");
            yield break;
        }
        // The disk had refused a save that the server has. The sign-in takes the newer one. As the session is still valid, nobody has
        // played on another device.
        if (request.status == RemoteRequestStatus.OK && SaveStamp.Of(request.result.Value("serverCopy")).IsLaterThan(save.stamp))
        {
            yield return SignIn(save.SessionToken);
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
