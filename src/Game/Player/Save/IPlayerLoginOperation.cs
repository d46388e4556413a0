using System.Collections;

namespace Hexbanner;

public enum PlayerLoginResult { OK, UnknownError, ReadError, Offline, UpdateRequired }

/// <summary>What a sign-out deletes: nothing, the game on this device, or also the account.</summary>
public enum RemoveMode { None = -1, SaveDelete, SaveCacheDelete }

/// <summary>A sign-in under way. Its caller steps it like a routine.</summary>
public interface IPlayerLoginOperation : IEnumerator
{
    PlayerLoginResult Result { get; }
}
