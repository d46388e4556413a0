using System.Collections;

namespace Hexbanner;

public readonly record struct InformData(int id, int shows);

/// <summary>The current announcement of the server to this player.</summary>
public sealed class InformingCache
{
    /// <summary>The last announcement whose text was requested.</summary>
    private int _requested = -1;

    /// <summary>Below 1 if there is no announcement.</summary>
    public int id { get; set; } = -1;

    private static PlayerCache cache => Player.current.cache;

    public void ReadJson(JObject? obj, bool update)
    {
        if (obj.Value("message") is JNumber.IntNumber message)
            id = message.ToInt();
    }

    public void WriteJson(JObject obj) => obj["message"] = id;

    public JObject ToJson()
    {
        var obj = new JObject();
        WriteJson(obj);
        return obj;
    }

    public void Reset() => id = -1;

    /// <summary>How often a message was shown so far.</summary>
    public InformData GetActiveMessage(int id) =>
        FindRecord(id) is >= 0 and var index
            ? new InformData(id, cache.activeRemoteMessages![index].Int("shows", -1))
            : new InformData(id, 0);

    /// <summary>Counts that the message was shown once more.</summary>
    public void RefreshActiveMessage(int id, int shows)
    {
        if (cache.activeRemoteMessages is not { } records)
            return;
        var record = new JObject { ["id"] = id, ["shows"] = shows + 1 };
        if (FindRecord(id) is >= 0 and var index)
            records[index] = record;
        else
            records.Add(record);
    }

    /// <summary>Called when a screen outside battles opens.</summary>
    public void RefreshInforming()
    {
        _requested = id;
        if (id >= 1)
            Player.current.hostBehaviour.StartCoroutine(RefreshInformingRoutine(GetActiveMessage(id)));
    }

    /// <summary>Shows an announcement that has arrived since the screen was opened.</summary>
    public void ShowNew()
    {
        if (id != _requested)
            RefreshInforming();
    }

    public IEnumerator RefreshInformingRoutine(InformData msg)
    {
        using var request = Remote.DescribeRemoteMessage(msg.id, msg.shows);
        yield return request;
        if (request.status != RemoteRequestStatus.OK)
            yield break;
        var data = request.result.Object("data");
        var (text, link, button, icon) = (data.String("text"), data.String("link"), data.String("btn"), data.String("icon"));
        if (string.IsNullOrEmpty(text) || string.IsNullOrEmpty(button) || string.IsNullOrEmpty(icon))
            yield break;
        var popup = CommonUI.current.MakeInformingPopup(text, link ?? "", button, icon);
        yield return Utilities.WaitForPopup(popup);
        // A change of the scene can take it away unread.
        if (!popup.isFinished)
            yield break;
        RefreshActiveMessage(msg.id, msg.shows);
        Player.current.Save(false);
    }

    private static int FindRecord(int id)
    {
        var records = cache.activeRemoteMessages;
        for (var i = 0; i < records.Count(); i++)
            if (records![i].Int("id", -1) == id)
                return i;
        return -1;
    }
}
