namespace Hexbanner;

// A game survives a sign-out on this device: it waits in a file of its own until the account signs in again.
public sealed partial class SaveManager
{
    /// <summary>The account whose save couldn't be moved out of the way of the next player's; 0 if there is none.</summary>
    private int blockingAccount;

    /// <summary>
    /// Keeps the local save for the account's next sign-in, because the server may lose the game or the account until then. If its owner has
    /// given it up, or the disk has no space, the save is deleted, unless the server lacks something of it.
    /// </summary>
    public static ISaveManagerResult PutAway(Player player)
    {
        var save = Read(saveFile);
        if (save is { IsReceived: true } && IsGivenUp(save, player.cache))
            current.fileStorage.Delete(KeptFile(save.UserId));
        else if (save is { UserId: not 0 } && !Keep(save, player.cache) && !save.IsReceived)
        {
            current.blockingAccount = save.UserId;
            return new CompletableOperationResult(new FileStorage.WriteResult(false));
        }
        current.blockingAccount = 0;
        return Delete(player);
    }

    /// <summary>
    /// Makes the game of a player who has signed out the current one, together with his account, which the server has lost. The start then
    /// creates that again.
    /// </summary>
    /// <returns>False if no game on this device belongs to this address and password.</returns>
    public static bool RestoreAccount(Player player, string email, string password)
    {
        // The game may have been killed after an earlier attempt had moved the save.
        var kept = current.fileStorage.Find(keptFiles).Append(saveFile).Select(Read).OfType<LoadResult>()
            .Where(save => EmailRegisterProvider.IsOwner(save.Owner, email, password)).MaxBy(save => save.stamp.timeUtc);
        if (kept is null || Restore(player, kept.UserId) is null || Read(saveFile)?.UserId != kept.UserId)
            return false;
        player.cache.Reset();
        player.cache.userId = kept.UserId.ToString();
        EmailRegisterProvider.Recall(kept.Owner!, password);
        return true;
    }

    /// <summary>Whether the account is that of a guest, to which nobody can sign in again, or is about to be deleted at its owner's wish.</summary>
    private static bool IsGivenUp(LoadResult save, PlayerCache cache) =>
        BelongsTo(save, cache) && (cache.registerType == RegisterProvider.Guest || cache.deleteAccountTimer > 0);

    private static bool Keep(LoadResult save, PlayerCache cache)
    {
        if (BelongsTo(save, cache))
            save.Owner = EmailRegisterProvider.DescribeOwner(cache);
        return Move(save, KeptFile(save.UserId));
    }

    /// <summary>While another player signs in, the cache still has the account of the last one.</summary>
    private static bool BelongsTo(LoadResult save, PlayerCache cache) => cache.userId == save.UserId.ToString();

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
