using System.Collections;

namespace Hexbanner;

public enum PlayerLoginResult { OK, UnknownError, ReadError, Offline, UpdateRequired }

/// <summary>What is deleted from this device at a sign-out: nothing, the saved game, or also the account.</summary>
public enum RemoveMode { None = -1, SaveDelete, SaveCacheDelete }

/// <summary>A running sign-in, which the caller steps like a coroutine.</summary>
public interface IPlayerLoginOperation : IEnumerator
{
    PlayerLoginResult Result { get; }
}
