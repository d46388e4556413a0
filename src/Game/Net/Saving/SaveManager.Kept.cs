namespace Hexbanner;

// Changes that never reached the server survive a sign-out: they wait in a file of their own until the account signs in again.
public sealed partial class SaveManager
{
    /// <summary>Deletes the local save if the server has all of it, and otherwise keeps it for the account's next sign-in.</summary>
    public static ISaveManagerResult PutAway(Player player) =>
        Read(saveFile) is not { IsReceived: false, UserId: not 0 } save || Move(save, KeptFile(save.UserId))
            ? Delete(player)
            : new CompletableOperationResult(new FileStorage.WriteResult(false));

    /// <summary>
    /// The save on this device that is newer than the server's copy; null if the server has the latest state. If the game was
    /// continued elsewhere, the server's copy counts, and the player is told that changes are missing.
    /// </summary>
    public static ISaveManagerLoadResult? FindNewer(Player player, JObject serverCopy)
    {
        var save = Restore(player, serverCopy.Int("userId"));
        if (save is null || save.Continues(serverCopy))
            return save;
        if (save.CheckImportant())
            SaveNotice.Show("SaveNotice.OtherDevice");
        return null;
    }

    /// <summary>Makes the save of an account the current one, and puts away that of another account.</summary>
    private static LoadResult? Restore(Player player, int userId)
    {
        if (Read(saveFile) is { } save && save.UserId == userId)
            return save;
        PutAway(player);
        if (Read(KeptFile(userId)) is not { } kept || !Move(kept, saveFile))
            return null;
        current.fileStorage.Delete(KeptFile(userId));
        return Read(saveFile);
    }

    private static LoadResult? Read(string file)
    {
        var save = new LoadResult(file);
        save.Process();
        return save is { IsSuccessful: true, HasData: true } ? save : null;
    }

    private static bool Move(LoadResult save, string file) =>
        current.fileStorage.Write(file, static (value, writer) => JValue.WriteJson(value, writer), save.Document).IsSuccess;
}
