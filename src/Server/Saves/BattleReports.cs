using System.Text;

namespace Hexbanner.Server;

/// <summary>What a save tells of the battles since the one before. The client numbers its reports, so a repeated save tells nothing new.</summary>
internal static class BattleReports
{
    /// <param name="record">Has the last reports as "items", and in "counter" how many there have ever been.</param>
    /// <param name="known">The counter of the save before.</param>
    public static IEnumerable<JValue?> FindNew(JObject? record, int known) =>
        (record.Array("items") ?? []).TakeLast(Math.Max(0, record.Int("counter") - known));

    /// <summary>The values of one field; a single empty one when it can't be read.</summary>
    public static string[] Read(JValue? report, string field)
    {
        try
        {
            return Encoding.UTF8.GetString(Convert.FromBase64String(report.String(field) ?? "")).Split(',');
        }
        catch (FormatException)
        {
            return [""];
        }
    }
}
