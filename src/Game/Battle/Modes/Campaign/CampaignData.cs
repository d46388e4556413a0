using System.Text;

namespace Hexbanner;

/// <summary>The armies and loot of all story battles and dungeons, read from "Data/Campaign".</summary>
public sealed class CampaignData(JObject campaigns)
{
    static CampaignData() => Resources.AddReader<CampaignData>(
        [".json"], static (_, bytes) => new(JValue.FromJson(Encoding.UTF8.GetString(bytes)).Object("campaigns") ?? new JObject()));

    public readonly JObject campaigns = campaigns;

    /// <summary>Read once and cached; null when the file is missing.</summary>
    public static CampaignData? current => Resources.Load<CampaignData>("Data/Campaign");

    public JObject? FindBattle(string campaign, string battle) => campaigns.Object(campaign).Object("battles").Object(battle);

    public JObject? FindDungeon(string campaign, string dungeon) =>
        campaigns.Object(campaign).Object("dungeons").Object(dungeon);

    /// <summary>Reads the entry of a dungeon. A missing entry gives a record of zeros.</summary>
    public static T ReadDungeon<T>(string campaign, string dungeon, Func<JObject?, T> read) =>
        read(current?.FindDungeon(campaign, dungeon));
}
