namespace Hexbanner;

public sealed partial class Player
{
    /// <summary>The parcels that ever gave their goods, in ascending order.</summary>
    public readonly List<int> _parcelsConsumed = [];

    // Those that the server doesn't know of yet: since the last save, and with the saves on their way.
    public readonly List<int> _parcelsConsumedRecently = [];
    public readonly List<int> _parcelsConsumedDump = [];
    public int _parcelsConsumedCounter;

    /// <summary>How often the game has looked for a bought parcel; null when it doesn't wait for one.</summary>
    public int? _parcelCheckTime;

    public float _parcelCheckTimePassed;
}
