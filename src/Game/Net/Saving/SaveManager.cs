using System.Collections;

namespace Hexbanner;

/// <summary>
/// Saves the player to disk, and also sends him to the server if that has to know of a change. Only one save is processed at a
/// time; all requests meanwhile share one pending save with the latest state.
/// </summary>
public sealed partial class SaveManager : GlobalSingleton2<SaveManager, SaveManager.Helper>
{
    /// <summary>
    /// The maximal time in seconds without a save that the server has received. After it, the player isn't saved to disk any
    /// more.
    /// </summary>
    public const int OfflineLimit = 432000;

    private FileStorage fileStorage = null!;
    private SaveResult? pending;
    private IEnumerator? process;
    private double failedSave = double.NegativeInfinity;

    /// <summary>Whether the last save could be written to disk.</summary>
    private bool isWritable = true;
    private Action<RemoteRequestSecure>? statusChanged;

    /// <summary>Raised when a request to the server begins, and again when it has ended.</summary>
    public static event Action<RemoteRequestSecure> OnStatusChanged
    {
        add => current.statusChanged += value;
        remove => current.statusChanged -= value;
    }

    /// <summary>When the server last refused a save, or couldn't be reached, in seconds of <see cref="Time.unscaled"/>.</summary>
    public static double lastFailedSave => current.failedSave;

    private static string cacheFile => "Data" + GameServerConfig.GetServerSuffix(GameConfig.serverId, GameConfig.server);
    private static string saveFile => cacheFile + "-Full";

    private static string keptFiles => cacheFile + "-Kept";

    /// <summary>The game of an account that isn't signed in on this device any more.</summary>
    private static string KeptFile(int userId) => keptFiles + userId;

    /// <summary>Saves the current state of the player; with <paramref name="isLocalSave"/> only to disk.</summary>
    public static ISaveManagerSaveResult Save(Player player, bool isLocalSave)
    {
        var isReady = player is { isLoaded: true, isOnline: true, hasContent: true } && Remote.remoteSessionToken is not null;
        if (!isReady)
        {
            // In simulated battles there is no player to save, which needs no warning.
            if (player.hasContent)
                Log.Warning($"Player is not ready to be saved ({player.isLoaded}, {player.isOnline}, {player.hasContent}, "
                    + $"{Remote.remoteSessionToken is not null})");
            return new SaveResult { Status = SaveManagerSaveResultStatus.NotSaved, IsCompleted = true };
        }
        // Who asked for the server gets it, whoever else saves before its turn comes.
        var save = current.pending ??= new SaveResult { isLocalSave = true };
        save.Take(player, isLocalSave && save.isLocalSave);
        if (current.process is null)
            current.Start(player);
        else
            current.WritePendingSave(player, save);
        return save;
    }

    /// <summary>
    /// Continues the running save without waiting for a frame, because a minimized game has none. Returns false if all saves are
    /// complete.
    /// </summary>
    public static bool StepProcess() => current.process?.MoveNext() ?? false;

    public static new ISaveManagerLoadResult Load()
    {
        var result = new LoadResult(saveFile);
        current.Finish(result);
        return result;
    }

    /// <summary>Loads the account and its last status from disk.</summary>
    public static ISaveManagerResult LoadCache(Player player)
    {
        var result = new LoadCacheResult(cacheFile, player.cache);
        current.Finish(result);
        return result;
    }

    public static ISaveManagerResult SaveCache(Player player) => new CompletableOperationResult(current.WriteCache(player.cache.ToJson()));

    public static ISaveManagerResult Delete(Player player) => new CompletableOperationResult(current.fileStorage.Delete(saveFile));

    public static ISaveManagerResult DeleteCache(Player player) => new CompletableOperationResult(current.fileStorage.Delete(cacheFile));

    protected override void DoAwake() => fileStorage = new FileStorage(App.saveFolder);

    protected override Helper AddHelper(GameObject helperObject) => helperObject.AddComponent<SaveManagerHelper>();

    private SaveStorageWriteResult WriteCache(JValue cache) =>
        fileStorage.Write(cacheFile, static (value, writer) => JValue.WriteJson(value, writer), cache);

    private SaveStorageWriteResult WriteSave(SaveResult save) => CanReplaceSave(save.Save.Int("userId"))
        ? fileStorage.Write(saveFile, static (value, writer) => value.WriteJson(writer), save)
        : new FileStorage.WriteResult(false);

    /// <summary>Writes a pending save to disk at once, because the save before it may wait for the server for long.</summary>
    private void WritePendingSave(Player player, SaveResult save)
    {
        if (!IsOverdue(player, Clock.utcNow))
            WriteSave(save);
    }

    private void Start(Player player)
    {
        process = Process(player);
        _helper.StartCoroutine(process);
    }

    private void Finish(StoredResult result)
    {
        if (!result.Process())
            _helper.StartCoroutine(Wait(result));
    }

    private static IEnumerator Wait(StoredResult result)
    {
        do
            yield return null;
        while (!result.Process());
    }

    public abstract class Helper : GlobalSingletonHelper2<SaveManager, Helper>;
}

public sealed class SaveManagerHelper : SaveManager.Helper;
