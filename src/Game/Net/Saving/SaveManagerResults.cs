namespace Hexbanner;

public enum SaveManagerSaveResultStatus
{
    Unknown, NotSaved, LocalOnly, NotAuthenticated, InvalidVersion, RemoteError, Offline, ExceedTimeOffline, OK,
}

/// <summary>A save or load under way. A routine waits for it by yielding it.</summary>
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

/// <summary>A game that was kept on this device.</summary>
public interface ISaveManagerLoadResult : ISaveManagerResult
{
    /// <summary>Empty when none was kept.</summary>
    string SessionToken { get; }

    bool HasData { get; }

    /// <summary>Whether it holds something that the server hasn't received.</summary>
    bool CheckImportant();

    /// <summary>Makes the player what he was, and lets the time since then pass.</summary>
    PlayerReadResult RecoverPlayer(Player player, RemoteRequestUnsecure? request);
}
