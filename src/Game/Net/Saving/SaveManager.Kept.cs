namespace Hexbanner;

// A game survives a sign-out on this device: it waits in a file of its own until the account signs in again.
public sealed partial class SaveManager
{
    /// <summary>The account whose save couldn't be moved out of the way of the next player's; 0 if there is none.</summary>
    private int blockingAccount;

    /// <summary>
    /// Keeps the local save for the account's next sign-in, because an older copy of the server's data may be put back until then. If
    /// the disk has no space for it, it is deleted, unless the server lacks something of it.
    /// </summary>
    public static ISaveManagerResult PutAway(Player player)
    {
        var save = Read(saveFile);
        if (save is { UserId: not 0 } && !Move(save, KeptFile(save.UserId)) && !save.IsReceived)
        {
            current.blockingAccount = save.UserId;
            return new CompletableOperationResult(new FileStorage.WriteResult(false));
        }
        current.blockingAccount = 0;
        return Delete(player);
    }

    /// <summary>
    /// Whether a save of this account can replace the file. That of another account, which the disk had no space to keep, is put away first.
    /// </summary>
    private bool CanReplaceSave(int userId) =>
        blockingAccount == 0 || blockingAccount == userId || PutAway(Player.current).IsSuccessful;

    /// <summary>
    /// The save on this device that is newer than the server's copy; null if the server has the latest state. If the game was
    /// continued elsewhere, the server's copy counts, and the player is told that changes are missing.
    /// </summary>
    public static ISaveManagerLoadResult? FindNewer(Player player, JObject serverCopy)
    {
        var save = Restore(player, serverCopy.Int("userId"));
        var copy = SaveStamp.Of(serverCopy);
        if (save is null || save.Continues(copy))
            return save;
        // A later copy from here has all of this save, which is on the disk because a newer one couldn't be written.
        if (save.CheckImportant() && !save.IsFromHere(copy))
            SaveNotice.Show("SaveNotice.OtherDevice");
        return null;
    }

    /// <summary>Makes the save of an account the current one, and puts away that of another account.</summary>
    private static LoadResult? Restore(Player player, int userId)
    {
        if (Read(saveFile) is { } save && save.UserId == userId)
            return save;
        var isPutAway = PutAway(player).IsSuccessful;
        var kept = Read(KeptFile(userId));
        if (kept is null || !isPutAway || !Move(kept, saveFile))
            return kept;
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
