namespace Hexbanner;

/// <summary>
/// Validates nested variables of the server against an example of each. An invalid one is dropped, so its default is used. Plain
/// numbers, booleans and strings are checked where they are read.
/// </summary>
internal static class VariableSchemas
{
    private static readonly JObject examples = (JObject)JValue.FromJson(
        """
        {
            "restrictions": {
                "nodeDifficultyStart": "", "nodeDifficultyFinish": "", "itemsCostFactor": {"*": 0}, "*": 0
            },
            "leagues": [{"Id": "", "Type": 0, "RatingMin": 0}],
            "leadershipTrim": [0],
            "seasonBonus": [
                {"type": 0, "attr": 0, "factor": 0, "faction": 0, "class": 0, "minLevel": 0, "maxLevel": 0}
            ],
            "commandsToDeliver": [""],
            "blessLevels": [0],
            "blessBonus": [{"id": 0, "available": true, "level": 0, "activeOnly": true, "levels": [0]}],
            "diamondBonus": [0],
            "itemsMulticraft": [0],
            "specialTiers": [[0]],
            "unitCostFactor": [["", null, 0]],
            "externalShopPlatforms": [null],
            "clanAdRoles": [0],
            "topEquipment": [""],
            "forgeItems": {"*": {"*": 0}},
            "upcomingCreature": {"*": true},
            "specialCreature": {"*": null},
            "mainStoryLoot": {"extraLoot": {}, "*": [""]},
            "volcanoLoot": {"miniLoot": {"*": {"*": 0}}, "extraLoot": {}, "*": [""]},
            "sandLoot": {"miniLoot": {"*": {"*": 0}}, "extraLoot": {}, "*": [""]},
            "island0": {"*": {"islandDifficultyStart": "", "islandDifficultyFinish": "", "*": 0}},
            "island1": {"*": {"islandDifficultyStart": "", "islandDifficultyFinish": "", "*": 0}}
        }
        """)!;

    /// <summary>
    /// Returns the valid variables. From a group, such as the restrictions, only the invalid members are dropped.
    /// </summary>
    public static JObject Filter(JObject received) => Filter(examples, received, "");

    private static JObject Filter(JObject example, JObject received, string path)
    {
        var kept = new JObject(received.Count);
        foreach (var (key, value) in received)
        {
            var expected = JsonShape.Member(example, key);
            if (expected is JObject group && value is JObject members)
                kept[key] = Filter(group, members, $"{path}{key}.");
            else if (JsonShape.Fits(expected, value))
                kept[key] = value;
            else
                Log.Warning($"The server's variable \"{path}{key}\" is of a wrong type: it keeps its default.");
        }
        return kept;
    }
}
