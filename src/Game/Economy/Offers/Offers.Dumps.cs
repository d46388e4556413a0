namespace Hexbanner;

// Ended offers are reported to the server with each save, until one of these saves has succeeded.
public sealed partial class Offers
{
    private sealed class Ended
    {
        public readonly List<(int id, int amount)> recently = [];
        public readonly List<(int id, int amount)> dump = [];

        public void Move()
        {
            dump.AddRange(recently);
            recently.Clear();
        }

        public void Clear()
        {
            recently.Clear();
            dump.Clear();
        }

        public void Write(JObject target, string key)
        {
            if (dump.Count > 0)
                target[key] = dump.Select(end => (JValue)new JObject { ["id"] = end.id, ["amount"] = end.amount }).ToJArray();
        }

        public void Read(JArray? records)
        {
            recently.Clear();
            if (records is null)
                return;
            dump.Clear();
            foreach (var record in records)
                if (record.Int("id") is > 0 and var id)
                    dump.Add((id, record.Int("amount")));
        }
    }

    private readonly Ended _accepted = new(), _rejected = new();
    private int _offersCounter;

    /// <summary>The ended offers for the next save; null when there are none.</summary>
    public JObject? DumpSave(out int cookie)
    {
        cookie = ++_offersCounter;
        _rejected.Move();
        _accepted.Move();
        var dump = new JObject();
        _rejected.Write(dump, "rejected");
        _accepted.Write(dump, "accepted");
        return dump.Count > 0 ? dump : null;
    }

    /// <summary>
    /// Called when the save with this cookie has succeeded. If another save was prepared since then, all offers are reported
    /// again.
    /// </summary>
    public void DumpClear(int cookie)
    {
        if (cookie != _offersCounter)
            return;
        _accepted.dump.Clear();
        _rejected.dump.Clear();
    }

    /// <summary>Restores the ended offers of a save that only reached this device.</summary>
    public void DumpRecover(JValue? data)
    {
        _offersCounter++;
        _rejected.Read(data.Array("rejected"));
        _accepted.Read(data.Array("accepted"));
    }
}
