using System.Text;

namespace Hexbanner.Server;

/// <summary>Reads the reports of battles in a save. The client numbers them, so a repeated save contains no new ones.</summary>
internal static class BattleReports
{
    /// <summary>More battles than anybody fights in the five days that a game can be played without the server.</summary>
    private const int MaxNew = 1000;

    /// <param name="record">Contains the last reports as "items", and their total number as "counter".</param>
    /// <param name="known">The counter of the save before.</param>
    public static IEnumerable<JValue?> FindNew(JObject? record, int known) =>
        (record.Array("items") ?? []).TakeLast((int)Math.Clamp((long)record.Int("counter") - known, 0, MaxNew));

    /// <summary>The values of a field; one empty string if it can't be decoded.</summary>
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
