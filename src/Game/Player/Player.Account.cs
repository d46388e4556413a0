namespace Hexbanner;

public sealed partial class Player
{
    public string formattedUserId => GameConfig.server?.displayName + cache.userId;

    /// <summary>Requests a save, which the current screen makes as soon as it is idle.</summary>
    public void Save(bool important)
    {
        shouldSave = true;
        isImportant |= important;
    }

    /// <summary>Adds an entry to the action log, which is sent to the server with the next save.</summary>
    public void LogAction(string action, JObject? parameters)
    {
        var line = new JObject { ["#"] = _logCounter, ["timestamp"] = Clock.utcNow, ["action"] = action };
        if (parameters is { Count: > 0 })
            line["parameters"] = parameters;
        _log.Append(line.ToJson()).Append('\n');
        _logCounter++;
    }

    /// <summary>Applies a status of the server; with <paramref name="update"/> it contains only changes.</summary>
    public void UpdateRemoteStatus(JObject? status, bool update)
    {
        cache.StatusFromJson(status, update);
        onRemoteStatusChanged.Fire(this);
    }

    public void ReportBattleFinish(BattleScene scene) => onBattleEnd.Fire(scene);

    /// <summary>The reserve e-mail address of the account was set or removed.</summary>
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
