/*
 * Collects battle results in two JSON lists, one for the main event and one for the islands and
 * the campaign, until a save carries them to the server. Each list has a counter of the reports
 * added, and WriteReports stores both together. ReportsDumpClear later compares the counters of a
 * sent save with the current ones to tell which reports are newer. ReadReports restores lists and
 * counters from a save.
 */
using System.Text;

namespace Hexbanner;

/// <summary>Reports of battles that count for events and islands. They are sent to the server with the next save.</summary>
public sealed partial class Player
{
    public void ReportMainEvent(
        string[] killed, int healed, string[] army, string[]? teamStat, int onlinePoints, string[]? patrolStat, int battleTime)
    {
        // The numbering belongs to one event. When the cache holds another event id, the counter
        // restarts at 0 and the list of the former event is dropped.
        if (_eventmainId != cache.eventmainId)
        {
            _eventmainId = cache.eventmainId;
            ClearEventmainCounter();
        }
        _eventmainData.Add(new JObject
        {
            ["num"] = _eventmainCounter++,
            ["t"] = battleTime,
            ["val"] = Encode(killed),
            ["val2"] = Encode(healed.ToString()),
            ["val3"] = Encode(army),
            ["val4"] = Encode(teamStat ?? []),
            ["val5"] = Encode(onlinePoints.ToString()),
            ["val6"] = Encode(patrolStat ?? []),
        });
    }

    /// <summary>The type is "0" for the volcano island, "1" for the sand island, and anything else for the campaign.</summary>
    public void ReportAdditionalContent(string type, string node, bool win, int percent)
    {
        var streak = type switch { "0" => _volcanoWinStreak, "1" => _sandWinStreak, _ => _campaignWinStreak };
        _additionalContentData.Add(new JObject
        {
            ["val"] = Encode(type, node, win ? "1" : "0", streak.ToString(), percent.ToString()),
        });
        // The items carry no number of their own, but ReportsDumpClear needs this count to tell
        // how many were added after a save.
        _additionalCounter++;
    }

    /// <summary>
    /// Replaces the array instead of emptying it, so whatever still refers to the former one keeps
    /// its reports. The counter runs on.
    /// </summary>
    public void ClearEventmainData() => _eventmainData = new JArray();

    public void ClearAdditionalContentData() => _additionalContentData = new JArray();

    public void ClearEventmainCounter()
    {
        _eventmainCounter = 0;
        ClearEventmainData();
    }

    /// <summary>Removes the reports that the server has received with a save, but not those added since.</summary>
    public void ReportsDumpClear(JObject save)
    {
        // With a counter of 5 in the sent save and 7 now, the last 2 reports stay. If the event id
        // differs, the event's list is left alone.
        var mainevent = save.Object("mainevent");
        if (mainevent.Int("id") == _eventmainId)
            _eventmainData = Last(_eventmainData, _eventmainCounter - mainevent.Int("counter"));
        _additionalContentData = Last(
            _additionalContentData, _additionalCounter - save.Object("additionalContent").Int("counter"));

        static JArray Last(JArray reports, int count) => reports.TakeLast(Math.Max(0, count)).ToJArray();
    }

    private void WriteReports(JObject save)
    {
        save["additionalContent"] = new JObject { ["items"] = _additionalContentData, ["counter"] = _additionalCounter };
        save["mainevent"] = new JObject
        {
            ["id"] = _eventmainId,
            ["counter"] = _eventmainCounter,
            ["items"] = _eventmainData,
        };
    }

    private void ReadReports(JObject json)
    {
        // A section that is missing from the save leaves its fields as they were.
        if (json.Object("additionalContent") is { } islands)
        {
            _additionalCounter = islands.Int("counter");
            _additionalContentData = islands.Array("items") ?? new JArray();
        }
        if (json.Object("mainevent") is { } mainevent)
        {
            _eventmainId = mainevent.Int("id");
            _eventmainCounter = mainevent.Int("counter");
            _eventmainData = mainevent.Array("items") ?? new JArray();
        }
    }

    /// <summary>
    /// Joins the values with commas before encoding, so "0", "5" and "1" become the Base64 form of
    /// "0,5,1".
    /// </summary>
    private static string Encode(params string[] values) =>
        Convert.ToBase64String(Encoding.UTF8.GetBytes(string.Join(',', values)));
}
