using System.Collections;

namespace Hexbanner;

public sealed partial class SaveManager
{
    /// <summary>Processes one save after the other until none is pending.</summary>
    private IEnumerator Process(Player player)
    {
        while (pending is { } save)
        {
            pending = null;
            using var steps = Process(player, save).GetEnumerator();
            while (MoveNextSafely(steps))
                yield return null;
            save.IsCompleted = true;
        }
        process = null;
    }

    /// <summary>An exception ends only this save, not the following ones.</summary>
    private bool MoveNextSafely(IEnumerator steps)
    {
        try
        {
            return steps.MoveNext();
        }
        catch (Exception error)
        {
            Log.Exception(error, _helper, "a save");
            return false;
        }
    }

    private IEnumerable<object?> Process(Player player, SaveResult save)
    {
        if (HasPlayerSignedOut(save))
        {
            save.Status = SaveManagerSaveResultStatus.NotSaved;
            yield break;
        }
        var now = Clock.utcNow;
        var needsServer = save.CheckImportant() || IsOverdue(player, now);
        save.Status = SaveManagerSaveResultStatus.LocalOnly;
        if (!IsOverdue(player, now))
        {
            var (cache, full) = (WriteCache(save.Cache), WriteSave(save));
            while (!cache.IsCompleted || !full.IsCompleted)
                yield return null;
            save.IsSuccessful = full.IsSuccess && !needsServer;
            if (!full.IsSuccess)
                save.Status = SaveManagerSaveResultStatus.NotSaved;
            if (full.IsSuccess != isWritable)
                ReportDisk(full.IsSuccess);
        }
        if (needsServer && !save.isLocalSave)
            foreach (var frame in Send(player, save, now))
                yield return frame;
    }

    private IEnumerable<object?> Send(Player player, SaveResult save, DateTime now)
    {
        using var request = Remote.Save(save.saveText.ToString(), save.Log, save.ConsumedParcels, save.OffersEnded, save.Extra);
        statusChanged?.Invoke(request);
        while (request.status == RemoteRequestStatus.Working)
            yield return null;
        if (request.status == RemoteRequestStatus.OK)
        {
            save.Status = SaveManagerSaveResultStatus.OK;
            save.IsSuccessful = true;
            if (!HasPlayerSignedOut(save))
            {
                save.OnServerReceived(player, now, pending);
                // A pending save is newer, so the file must not go back to this one.
                var full = WriteSave(pending ?? save);
                while (!full.IsCompleted)
                    yield return null;
            }
        }
        else
        {
            failedSave = Time.unscaled;
            save.Status = IsOverdue(player, now) ? SaveManagerSaveResultStatus.ExceedTimeOffline : Translate(request.error?.code);
        }
        statusChanged?.Invoke(request);
        if (!HasPlayerSignedOut(save))
            TakeAnswer(player, request);
    }

    /// <summary>Shows a message when saving to disk begins to fail, but not again with every save.</summary>
    private void ReportDisk(bool isWritten)
    {
        isWritable = isWritten;
        if (!isWritten)
            SaveNotice.Show("SaveNotice.NotWritten");
    }

    /// <summary>
    /// Whether the player has signed out since. Then neither the files nor the next player may get anything of this save.
    /// </summary>
    private static bool HasPlayerSignedOut(SaveResult save) => save.SessionToken != Remote.remoteSessionToken;

    private static bool IsOverdue(Player player, DateTime now) =>
        (now - player.lastTimeSaveUtc).TotalSeconds > OfflineLimit;

    private static SaveManagerSaveResultStatus Translate(string? code) => code switch
    {
        "http_error" or "invalid_response" or "maintenance" or "no_host" => SaveManagerSaveResultStatus.Offline,
        "not_authenticated" => SaveManagerSaveResultStatus.NotAuthenticated,
        "invalid_version" => SaveManagerSaveResultStatus.InvalidVersion,
        _ => SaveManagerSaveResultStatus.RemoteError,
    };

    /// <summary>
    /// Settles the operations that the server has confirmed or refused, and saves the result to disk at once, because the server
    /// may not repeat it.
    /// </summary>
    private static void TakeAnswer(Player player, RemoteRequestSecure request)
    {
        var confirmed = request.result.Value("exchangeOperations") as JArray;
        player.ConsumeExchangeOperations(confirmed);
        if (request.result.Value("battlepass") is JObject battlepass)
            player.onBattlepassRewardConsume.Fire((battlepass.Value("hasReward") as JNumber).Bool());
        if (request.error is { code: "exchange_failed", extra: { } extra }
            && extra.Value("failedOperations") is JArray { Count: > 0 } refused)
        {
            player.RollbackExchangeOperations(refused);
            player.Save(true);
            Save(player, isLocalSave: true);
        }
        else if (confirmed is { Count: > 0 })
            Save(player, isLocalSave: true);
    }
}
