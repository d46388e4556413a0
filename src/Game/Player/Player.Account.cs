namespace Hexbanner;

public sealed partial class Player
{
    public string formattedUserId => GameConfig.server?.displayName + cache.userId;

    /// <summary>Asks for a save. Screens make it when it suits them.</summary>
    public void Save(bool important)
    {
        shouldSave = true;
        isImportant |= important;
    }

    /// <summary>Notes what the player did, for the server.</summary>
    public void LogAction(string action, JObject? parameters)
    {
        var line = new JObject { ["#"] = _logCounter, ["timestamp"] = Clock.utcNow, ["action"] = action };
        if (parameters is { Count: > 0 })
            line["parameters"] = parameters;
        _log.Append(line.ToJson()).Append('\n');
        _logCounter++;
    }

    /// <summary>Takes what the server says of the account; with <paramref name="update"/> only what changed.</summary>
    public void UpdateRemoteStatus(JObject? status, bool update)
    {
        cache.StatusFromJson(status, update);
        onRemoteStatusChanged.Fire(this);
    }

    public void ReportBattleFinish(BattleScene scene) => onBattleEnd.Fire(scene);

    /// <summary>The account has a second login in reserve, or none any more.</summary>
    public void ReserveLogin(bool flag)
    {
        if (!flag)
        {
            SkipReservedLogin();
            return;
        }
        cache.reservedLogin = 1;
        cache.isReserved = true;
        SaveManager.SaveCache(this);
    }

    public void SkipReservedLogin()
    {
        cache.reservedLogin = 0;
        cache.isReserved = false;
        cache.remoteReserveEmail = null;
        cache.remoteReservePassword = null;
        SaveManager.SaveCache(this);
    }
}
