/*
 * Supplies the rewards and battle difficulty of the story map and the two islands. Each public
 * method picks a server variable and passes it to ReadLoot or ReadDifficulty, which fill in
 * defaults where the server sent nothing. Mini loot and island difficulty pass through OfCycle
 * first, because their rules are stored per content cycle. Nothing is kept between calls.
 */
namespace Hexbanner;

/// <summary>The difficulty factors of the battles on a map: before the start node, at it, and at the finish node.</summary>
public record struct PlayerWorldMapDifficulty(
    float beforeFactor, string? startNode, float startFactor, string? finishNode, float finishFactor);

public static partial class PlayerExtensions
{
    /// <summary>
    /// Used for the key "main" when the server sends no names or an empty list.
    /// </summary>
    private static readonly string[] storyItems =
    [
        "WeaponKingdomGL1", "WeaponKingdomGL2", "WeaponKingdomGL3", "BeltSeaGL1", "BeltSeaGL2", "BeltSeaGL3",
        "ArmorFullPlateGL1", "ArmorFullPlateGL2", "ArmorFullPlateGL3",
        "BootsHighlanderGL1", "BootsHighlanderGL2", "BootsHighlanderGL3",
    ];

    /// <summary>
    /// The same fallback for the key "extraMain".
    /// </summary>
    private static readonly string[] storyExtraItems =
    [
        "WeaponKingdomGL3_5", "WeaponKingdomGL4", "ArmorFullPlateGL3_5", "ArmorFullPlateGL4",
        "BeltSeaGL3_5", "BeltSeaGL4", "BootsHighlanderGL3_5", "BootsHighlanderGL4",
    ];

    /// <summary>
    /// Both islands share these two fallback lists, so a change here affects the volcano and the
    /// sand alike.
    /// </summary>
    private static readonly string[] islandItems =
    [
        "WeaponKingdomGL1", "WeaponKingdomGL3_5", "ArmorFullPlateGL1", "ArmorFullPlateGL2", "ArmorFullPlateGL3_5",
        "BeltSeaGL2", "BeltSeaGL3_5", "BootsHighlanderGL2", "BootsHighlanderGL3_5",
    ];

    private static readonly string[] islandExtraItems =
    [
        "WeaponKingdomGL2", "WeaponKingdomGL3", "WeaponKingdomGL4", "ArmorFullPlateGL3", "ArmorFullPlateGL4",
        "BeltSeaGL1", "BeltSeaGL3", "BeltSeaGL4", "BootsHighlanderGL1", "BootsHighlanderGL3", "BootsHighlanderGL4",
    ];

    /// <summary>
    /// A list from the server replaces the default completely; the two are not merged. A key other
    /// than "main" and "extraMain" without server names gives an empty list. The result is a new
    /// list, so the caller can change it without touching the defaults.
    /// </summary>
    public static List<string> MainStoryLoot(this Player player, string key) =>
        ReadLoot(player, s_MainStoryLoot, key, storyItems, storyExtraItems);

    public static List<string> VolcanoStoryLoot(this Player player, string key) =>
        ReadLoot(player, s_VolcanoLoot, key, islandItems, islandExtraItems);

    public static List<string> SandStoryLoot(this Player player, string key) =>
        ReadLoot(player, s_SandLoot, key, islandItems, islandExtraItems);

    /// <summary>
    /// Null if the server has no mini loot for the player's current cycle. With cycle 2, the rules
    /// are looked up under miniLoot and then "2".
    /// </summary>
    public static JObject? VolcanoStoryMiniLoot(this Player player) =>
        OfCycle(player, Rules(player, s_VolcanoLoot).Object("miniLoot"));

    public static JObject? SandStoryMiniLoot(this Player player) =>
        OfCycle(player, Rules(player, s_SandLoot).Object("miniLoot"));

    /// <summary>
    /// Here the key is the name of the server variable, such as s_SandLoot, and not a key inside
    /// the loot rules as in the methods above.
    /// </summary>
    public static JObject? StoryExtraLoot(this Player player, string key) => Rules(player, key).Object("extraLoot");

    public static PlayerWorldMapDifficulty MapDifficulty(this Player player) =>
        ReadDifficulty(Restrictions(player), "nodeDifficulty");

    /// <summary>
    /// Only Sand1 reads "island1"; every other type, the volcano or not, reads "island0".
    /// </summary>
    public static PlayerWorldMapDifficulty IslandDifficulty(this Player player, AdditionalContentType islandType) =>
        ReadDifficulty(
            OfCycle(player, Rules(player, islandType == AdditionalContentType.Sand1 ? "island1" : "island0")), "islandDifficulty");

    /// <summary>The items that a map can give as rewards, under the keys "main" and "extraMain".</summary>
    private static List<string> ReadLoot(Player player, string variable, string key, string[] main, string[] extraMain) =>
        Rules(player, variable).Array(key) is { Count: > 0 } names ? [.. names.Select(name => name.String() ?? "")]
        : key == "main" ? [.. main]
        : key == "extraMain" ? [.. extraMain]
        : [];

    /// <summary>
    /// The prefix completes the names of the keys: "nodeDifficulty" leads to
    /// "nodeDifficultyStartFactor". Missing factors become 1, which leaves a multiplied value as it
    /// is, and missing nodes become null.
    /// </summary>
    private static PlayerWorldMapDifficulty ReadDifficulty(JObject? rules, string prefix) => new(
        rules.Float(prefix + "BeforeFactor", 1),
        rules.String(prefix + "Start"),
        rules.Float(prefix + "StartFactor", 1),
        rules.String(prefix + "Finish"),
        rules.Float(prefix + "FinishFactor", 1));

    /// <summary>The rules of an island for its current cycle.</summary>
    private static JObject? OfCycle(Player player, JObject? byCycle) =>
        byCycle.Object(player.additionalContentCycle.ToString());
}
