using System.Globalization;

namespace Hexbanner;

/// <summary>
/// Corrects times that were stored while the clock was ahead, perhaps by a year. Otherwise whatever waits for them would wait that long.
/// </summary>
public static class StoredTimes
{
    /// <summary>Time servers correct clocks by less, which no player notices.</summary>
    public static readonly TimeSpan Tolerance = TimeSpan.FromMinutes(5);

    /// <summary>Moves the times of a document that lie in the future back by the error of the clock.</summary>
    /// <returns>Whether there was one.</returns>
    public static bool MoveBack(JValue? document, DateTime now, TimeSpan error)
    {
        var isChanged = false;
        if (document is JObject map)
            foreach (var (key, value) in map.ToList())
                if (Correct(value) is { } corrected)
                    map[key] = corrected;
        if (document is JArray list)
            for (var i = 0; i < list.Count; i++)
                if (Correct(list[i]) is { } corrected)
                    list[i] = corrected;
        return isChanged;

        JValue? Correct(JValue? value)
        {
            if (value is JString text && DateTime.TryParseExact(
                    text.ToString(), "O", CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var time) && time > now)
            {
                isChanged = true;
                return time - error;
            }
            isChanged |= MoveBack(value, now, error);
            return null;
        }
    }
}
