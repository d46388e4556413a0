/*
 * Holds the script of both islands as a table from node name to speeches and a reward step, which
 * PlayChat looks up and Play carries out. A node that sets the reward is followed by one that pays
 * it, such as "5" and "6". The exceptions are "65" and "1_68": what they set is paid by the
 * finales at "66" and "1_69", which PlayChat handles before it looks here. Nodes that are missing
 * from the table have no dialogue. Each text key is completed with the class name, both when it is
 * spoken and when TextKeys lists it.
 */
namespace Hexbanner;

public sealed partial class AdditionalContentMapScript
{
    /// <summary>Placeholder for the portrait of the player's current hero.</summary>
    private const string Hero = "hero";

    /// <summary>Whether a dialogue earns the small reward of its island, or pays it out.</summary>
    private enum IslandReward { None, Sets, Pays }

    /// <summary>Consecutive lines of one speaker; the text keys are separated by spaces.</summary>
    private readonly record struct Speech(string portrait, string keys);

    /// <summary>
    /// Keeps the table short. The keys must be separated by exactly one space, since Split(' ')
    /// would turn a second space into an empty key.
    /// </summary>
    private static Speech Says(string portrait, string keys) => new(portrait, keys);

    /// <summary>
    /// An entry without speeches has an empty array, not null. Play then skips the talk and only
    /// does the reward step, as for most paying nodes. "1_61_empty" does both: its speeches come
    /// first and the payment follows. For an entry that sets the reward, the flag is set before the
    /// talk, so it is kept even if the dialogue is interrupted.
    /// </summary>
    private sealed record Dialogue(IslandReward reward, params Speech[] speeches);

    /// <summary>
    /// The dialogues by node name. Names of the sand island begin with "1_". The last node of each island has a finale instead.
    /// </summary>
    private static readonly Dictionary<string, Dialogue> dialogues = new()
    {
        ["0"] = new(IslandReward.None, Says(Hero, "d1 d2 d3")),
        ["5"] = new(IslandReward.Sets, Says("face_jinn", "d4 d5")),
        ["6"] = new(IslandReward.Pays),
        ["10"] = new(IslandReward.Sets, Says("face_mage", "d6 d7")),
        ["11"] = new(IslandReward.Pays),
        ["15"] = new(IslandReward.Sets, Says("face_seadevil", "d8 d9")),
        ["16"] = new(IslandReward.Pays),
        ["20"] = new(IslandReward.Sets, Says("face_possessed", "d10 d11")),
        ["21"] = new(IslandReward.Pays),
        ["25"] = new(IslandReward.Sets, Says("face_shaman", "d12 d13")),
        ["26"] = new(IslandReward.Pays),
        ["30"] = new(IslandReward.Sets, Says("face_watchman", "d14 d15")),
        ["31"] = new(IslandReward.Pays),
        ["38"] = new(IslandReward.Sets, Says("face_dwarf", "d16 d17")),
        ["39"] = new(IslandReward.Pays),
        ["42"] = new(IslandReward.Sets, Says("face_soulreaper", "d18 d19")),
        ["43"] = new(IslandReward.Pays),
        ["49"] = new(IslandReward.Sets, Says("face_knight", "d20 d21 d22")),
        ["50"] = new(IslandReward.Pays),
        ["54"] = new(IslandReward.Sets, Says("face_elf", "d23 d24")),
        ["55"] = new(IslandReward.Pays),
        ["57"] = new(IslandReward.Sets, Says("face_cyclop", "d25 d26")),
        ["58"] = new(IslandReward.Pays),
        ["62"] = new(IslandReward.Sets, Says("face_thief_king", "d27 d28 d29")),
        ["63"] = new(IslandReward.Pays),
        ["65"] = new(IslandReward.Sets, Says("face_demon", "d30 d31")),
        ["1_0"] = new(IslandReward.None, Says(Hero, "d1_1 d1_2")),
        ["1_4"] = new(IslandReward.Sets, Says("face_jinn", "d1_3")),
        ["1_5"] = new(IslandReward.Pays),
        ["1_8"] = new(IslandReward.Sets, Says("face_pirate", "d1_4"), Says(Hero, "d1_5")),
        ["1_9"] = new(IslandReward.Pays),
        ["1_12"] = new(IslandReward.Sets, Says("face_infernal", "d1_6")),
        ["1_13"] = new(IslandReward.Pays),
        ["1_17"] = new(IslandReward.Sets, Says("face_minotaur", "d1_7 d1_8")),
        ["1_18"] = new(IslandReward.Pays),
        ["1_21"] = new(IslandReward.Sets, Says("face_cerberus", "d1_9"), Says(Hero, "d1_10")),
        ["1_22"] = new(IslandReward.Pays),
        ["1_24"] = new(IslandReward.Sets, Says("face_demonolog", "d1_11 d1_12")),
        ["1_25"] = new(IslandReward.Pays),
        ["1_28"] = new(IslandReward.Sets, Says("face_hostess", "d1_13 d1_14")),
        ["1_29"] = new(IslandReward.Pays),
        ["1_33"] = new(IslandReward.Sets, Says("face_seadevil", "d1_15 d1_16")),
        ["1_34"] = new(IslandReward.Pays),
        ["1_37"] = new(IslandReward.Sets, Says("face_barbarian", "d1_17 d1_18")),
        ["1_38"] = new(IslandReward.Pays),
        ["1_41"] = new(IslandReward.Sets, Says("face_toughguy", "d1_19 d1_20")),
        ["1_42"] = new(IslandReward.Pays),
        ["1_47"] = new(IslandReward.Sets, Says("face_elementalist", "d1_21 d1_22")),
        ["1_48"] = new(IslandReward.Pays),
        ["1_50"] = new(IslandReward.Sets, Says("face_demoness", "d1_23 d1_24")),
        ["1_51"] = new(IslandReward.Pays),
        ["1_53"] = new(IslandReward.Sets, Says("face_skeleton_hard", "d1_25 d1_26")),
        ["1_54"] = new(IslandReward.Pays),
        ["1_56"] = new(IslandReward.Sets, Says("face_mage", "d1_27 d1_28")),
        ["1_57"] = new(IslandReward.Pays),
        ["1_61"] = new(IslandReward.Sets, Says("face_illusionist", "d1_29 d1_30 d1_31")),
        ["1_61_empty"] = new(IslandReward.Pays, Says("face_illusionist", "d1_32"), Says(Hero, "d1_33")),
        ["1_64"] = new(IslandReward.Sets, Says("face_knight", "d1_34 d1_35"), Says(Hero, "d1_36")),
        ["1_65"] = new(IslandReward.Pays),
        ["1_68"] = new(IslandReward.Sets, Says("face_dragon_bone", "d1_37")),
    };

    /// <summary>
    /// Splits the keys in the same way as Talk, so the two have to change together. For example,
    /// "d4 d5" of node "5" gives AdditionalContentMapScript.d4 and AdditionalContentMapScript.d5.
    /// Entries without speeches add nothing.
    /// </summary>
    [TextKeys]
    private static IEnumerable<string> TextKeys() => dialogues.Values.SelectMany(dialogue => dialogue.speeches)
        .SelectMany(speech => speech.keys.Split(' ')).Select(key => $"{nameof(AdditionalContentMapScript)}.{key}");
}
