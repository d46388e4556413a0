namespace Hexbanner;

// The first three are sent to the server as numbers.

public enum DuelsBattleMode { Unknown = -1, Classic, Custom2x2 }

public enum DuelsBattleSide { Unknown = -1, Left, Right }

/// <summary>How hard a raid's boss fights.</summary>
public enum BossComplexity { Unknown = -1, Easy, Mid, Hard }

public enum DuelsMatchingState
{
    Unknown, Error, Timeout, Disposed, Canceled, RequestingDuels, Offline, Connecting, Registering, Waiting, Ready,
}
