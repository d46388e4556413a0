using System.Collections;

namespace Hexbanner;

public sealed partial class Player
{
    /// <summary>Signs in with the server's reply to a sign-in or a new game.</summary>
    public IPlayerLoginOperation Login(RemoteRequestAuth request) => new LoginOperation(this, login => Login(request, login));

    /// <summary>Signs in with the save on this device, which may contain changes that the server hasn't received.</summary>
    public IPlayerLoginOperation Login(ISaveManagerLoadResult loadData, RemoteRequestUnsecure? request) =>
        new LoginOperation(this, login => Login(loadData, request, login));

    private IEnumerator Login(RemoteRequestAuth request, LoginOperation login)
    {
        // A new game is loaded already, and no save on this device can be newer.
        var isNewGame = hasContent && !isOnline;
        if (isOnline)
            yield return Logout(RemoveMode.None);
        var token = request.result.String("session");
        if (string.IsNullOrEmpty(token))
        {
            login.Result = PlayerLoginResult.Offline;
            yield break;
        }
        var data = ReadData(request.result.Value("data"), token);
        login.Result = Accept(CheckJson(data));
        if (login.Result != PlayerLoginResult.OK)
        {
            Reset();
            yield break;
        }
        var newer = isNewGame ? null : SaveManager.FindNewer(this, data!);
        cache.StatusFromJson(request.playerStatus, update: false);
        if (newer is null)
            LoadPlayer(data!, request.result.Double("timeElapsed"));
        else if (!Recover(newer, request, login))
            yield break;
        serverCopy = SaveStamp.Of(data);
        if (newer is null && request.result.Bool("isOutdated"))
            SaveNotice.Show("SaveNotice.OlderServerCopy");
        LoginInternal(token, request);
        // Save to disk at once: the game can continue offline from now on, and the next request for a save may come late.
        SaveManager.Save(this, isLocalSave: true);
    }

    private IEnumerator Login(ISaveManagerLoadResult loadData, RemoteRequestUnsecure? request, LoginOperation login)
    {
        if (isOnline)
            yield return Logout(RemoveMode.None);
        if (loadData.SessionToken == "")
        {
            login.Result = PlayerLoginResult.Offline;
            yield break;
        }
        login.Result = Accept(loadData.RecoverPlayer(this, request));
        if (login.Result == PlayerLoginResult.OK)
            LoginInternal(loadData.SessionToken, request);
    }

    /// <summary>Continues with the save on this device, which the server gets as soon as possible.</summary>
    private bool Recover(ISaveManagerLoadResult save, RemoteRequestAuth request, LoginOperation login)
    {
        login.Result = Accept(save.RecoverPlayer(this, request));
        if (login.Result != PlayerLoginResult.OK)
            return false;
        lastTimeSaveUtc = Clock.utcNow;
        Save(important: true);
        return true;
    }

    private static PlayerLoginResult Accept(PlayerReadResult check) => check switch
    {
        PlayerReadResult.OK => PlayerLoginResult.OK,
        PlayerReadResult.VersionTooBig => PlayerLoginResult.UpdateRequired,
        _ => PlayerLoginResult.UnknownError,
    };

    /// <summary>Decrypts the save from the server, whose key depends on the session.</summary>
    private static JObject? ReadData(JValue? data, string token) =>
        data is JString text && Remote.K(token) is { } key
            ? JValue.FromJson(new TextCipher(key, Remote.IV!).Decipher(Convert.FromBase64String(text.ToString()))).Object()
            : data as JObject;

    public void LoadPlayer(JObject data, double timeElapsed)
    {
        ReadJson(data, out var timestampUtc);
        if (timeElapsed > 0)
            Step((float)timeElapsed, true);
        else
            CatchUp(timestampUtc);
        lastTimeSaveUtc = Clock.utcNow;
    }

    /// <summary>Advances all timers by the time since the save was written.</summary>
    public void CatchUp(DateTime sinceUtc)
    {
        if (sinceUtc != default && (Clock.utcNow - sinceUtc).TotalSeconds is > 0 and var away)
            Step((float)away, true);
    }

    public void LoginInternal(string sessionToken, RemoteRequestUnsecure? request)
    {
        request?.UpdateStatus(this, true);
        Remote.SetRemoteSession(sessionToken);
        isOnline = true;
        RefreshFactions();
        PlatformExtrasManager.Check();
    }

    /// <summary>Steps the coroutines of a sign-in. After an exception, the player is reset and the sign-in has failed.</summary>
    private sealed class LoginOperation : IPlayerLoginOperation
    {
        private readonly Player player;
        private readonly Stack<IEnumerator> steps = new();

        public LoginOperation(Player player, Func<LoginOperation, IEnumerator> begin)
        {
            this.player = player;
            steps.Push(begin(this));
        }

        public PlayerLoginResult Result { get; set; } = PlayerLoginResult.UnknownError;
        public bool IsCompleted => steps.Count == 0;
        public object? Current => null;

        public bool MoveNext()
        {
            try
            {
                while (steps.TryPeek(out var step))
                    if (!step.MoveNext())
                        steps.Pop();
                    else if (step.Current is IEnumerator inner)
                        steps.Push(inner);
                    else
                        return true;
            }
            catch (Exception error)
            {
                if (!RemoteError.WarnIfUnreadable(error))
                    Log.Exception(error, player.hostBehaviour, "a sign-in");
                player.Reset();
                Result = PlayerLoginResult.ReadError;
                steps.Clear();
            }
            return false;
        }

        public void Reset() { }
    }
}
