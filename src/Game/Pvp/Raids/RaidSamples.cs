/*
 * Builds made-up server replies, so that examples such as those of BossSelectionPopup work without
 * a server.
 */
namespace Hexbanner;

/// <summary>Sample replies about raids, for examples.</summary>
internal static class RaidSamples
{
    /// <summary>
    /// Creature names, which MakeBattle sends as the army in this order.
    /// </summary>
    public static readonly string[] Guard = ["DragonBlack", "Hydra", "Orc", "Ogre", "OrcShaman", "Cyclops", "Minotaur"];

    /// <param name="streak">Ten for each win in a row.</param>
    public static JObject MakeConfig(int streak) => new()
    {
        ["bossWinStreak"] = streak,
        ["easy"] = new JObject { ["hostMinLevel"] = 7, ["goldFactor"] = 1.5 },
        ["mid"] = new JObject { ["hostMinLevel"] = 25, ["goldFactor"] = 2.0 },
        ["hard"] = new JObject { ["hostMinLevel"] = 35, ["goldFactor"] = 2.5 },
    };

    /// <summary>
    /// The gold factor equals that of the hard boss in MakeConfig.
    /// </summary>
    public static JObject MakeBattle() => new()
    {
        ["data"] = new JObject { ["army"] = Guard.Select(name => (JValue?)name).ToJArray() },
        ["goldFactor"] = 2.5,
    };
}
