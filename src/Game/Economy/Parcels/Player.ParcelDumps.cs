namespace Hexbanner;

public sealed partial class Player
{
    /// <summary>The ids of all parcels that the player has received, in ascending order.</summary>
    public readonly List<int> _parcelsConsumed = [];

    // The ids that the server hasn't confirmed yet: those since the last save, and those in pending saves.
    public readonly List<int> _parcelsConsumedRecently = [];
    public readonly List<int> _parcelsConsumedDump = [];
    public int _parcelsConsumedCounter;

    private bool IsParcelConsumed(int id) => _parcelsConsumed.BinarySearch(id) >= 0;

    private void MarkParcelConsumed(int id)
    {
        _parcelsConsumed.Insert(~_parcelsConsumed.BinarySearch(id), id);
        _parcelsConsumedRecently.Add(id);
    }

    /// <summary>The ids of the received parcels for the next save; null when there are none.</summary>
    public JValue? ConsumedParcelsDump(out int cookie)
    {
        cookie = ++_parcelsConsumedCounter;
        _parcelsConsumedDump.AddRange(_parcelsConsumedRecently);
        _parcelsConsumedRecently.Clear();
        return _parcelsConsumedDump.Count > 0 ? _parcelsConsumedDump.Select(id => (JValue)id).ToJArray() : null;
    }

    public void ConsumedParcelsDumpClear(int cookie)
    {
        if (cookie == _parcelsConsumedCounter)
            _parcelsConsumedDump.Clear();
    }

    public void ConsumedParcelsRecover(JValue? log)
    {
        _parcelsConsumedCounter++;
        _parcelsConsumedDump.Clear();
        _parcelsConsumedRecently.Clear();
        foreach (var node in log.Array() ?? [])
            if (node.Int() is > 0 and var id && IsParcelConsumed(id))
                _parcelsConsumedDump.Add(id);
    }
}
