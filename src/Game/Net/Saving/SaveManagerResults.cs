namespace Hexbanner;

public enum SaveManagerSaveResultStatus
{
    Unknown, NotSaved, LocalOnly, NotAuthenticated, InvalidVersion, RemoteError, Offline, ExceedTimeOffline, OK,
}

/// <summary>A running save or load operation. A coroutine waits for it by yielding it.</summary>
public interface ISaveManagerResult : IWaitable
{
    bool IWaitable.isDone => IsCompleted;

    bool IsCompleted { get; }
    bool IsSuccessful { get; }
}

public interface ISaveManagerSaveResult : ISaveManagerResult
{
    SaveManagerSaveResultStatus Status { get; }
}

/// <summary>The saved game on this device.</summary>
public interface ISaveManagerLoadResult : ISaveManagerResult
{
    /// <summary>Empty if there is no saved game.</summary>
    string SessionToken { get; }

    bool HasData { get; }

    /// <summary>The level of the hero; 0 if there is no saved game.</summary>
    int Level { get; }

    /// <summary>Whether it holds something that the server hasn't received.</summary>
    bool CheckImportant();

    SaveStamp stamp { get; }

    /// <summary>Restores the player from the save, and applies the time that has passed since.</summary>
    PlayerReadResult RecoverPlayer(Player player, RemoteRequestUnsecure? request);
}
