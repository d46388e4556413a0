namespace Hexbanner;

public sealed partial class Player
{
    /// <summary>Makes the squad the first of several.</summary>
    public static void RunFixes10(JObject json)
    {
        if (json.Array("unitsPicked") is { } picked)
            json["presets"] = MakePresets(preset => Enumerable.Range(preset * SquadSize, SquadSize)
                .Select(place => place < picked.Count ? (JValue?)picked[place].String() : null)
                .ToJArray());
        json.Remove("unitsPicked");
    }

    /// <summary>Extends the squads to twenty. The last one defends the player.</summary>
    public static void RunFixes11(JObject json)
    {
        if (json.Array("presets") is { Count: < PresetCount } presets)
            MoveDefense(json, Math.Max(0, presets.Count - 1));
    }

    // Each of these versions added squads, and moved the defending squad to the new last index.
    public static void RunFixes15(JObject json) => MoveDefense(json, 5);
    public static void RunFixes20(JObject json) => MoveDefense(json, 7);
    public static void RunFixes34(JObject json) => MoveDefense(json, 9);
    public static void RunFixes49(JObject json) => MoveDefense(json, 15);
    public static void RunFixes53(JObject json) => MoveDefense(json, 16);

    /// <summary>
    /// Moves the defending squad from its old index to the last one, and clears the squads between, unless an earlier fix has
    /// moved it.
    /// </summary>
    private static void MoveDefense(JObject json, int from)
    {
        if (json.Array("presets") is not { } old)
            return;
        var defense = IsSquad(from) ? from : DefensePreset;
        json["presets"] = MakePresets(preset =>
            preset < from && preset < old.Count ? old[preset]
            : preset == DefensePreset && IsSquad(defense) ? old[defense]
            : null);

        bool IsSquad(int preset) => preset < old.Count && old[preset].Array()?.Any(unit => unit is not null) == true;
    }

    private static JArray MakePresets(Func<int, JValue?> find) => Enumerable.Range(0, PresetCount)
        .Select(preset => find(preset) ?? new JArray { null, null, null, null, null })
        .ToJArray();
}
