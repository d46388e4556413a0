namespace Hexbanner;

// The offers that are over travel with the saves until one of these has arrived.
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

    /// <summary>Null when there is nothing to tell.</summary>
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

    /// <summary>A save has arrived. An older one leaves what was added since.</summary>
    public void DumpClear(int cookie)
    {
        if (cookie != _offersCounter)
            return;
        _accepted.dump.Clear();
        _rejected.dump.Clear();
    }

    /// <summary>Takes back what a save on this device still had to tell.</summary>
    public void DumpRecover(JValue? data)
    {
        _offersCounter++;
        _rejected.Read(data.Array("rejected"));
        _accepted.Read(data.Array("accepted"));
    }
}
