/*
 * Builds the JSON that battle modes write to the player's action log: the squad before a battle
 * and the outcome after it. The outcome is read from the static BattleResult, so that must be
 * filled in before FillBattleEndLog runs. Item resources and stacks become rows through the two
 * Describe overloads.
 */
namespace Hexbanner;

// What the player's action log records of a battle.
public abstract partial class BattleConfiguration
{
    /// <summary>The player's current squad, one entry for each stack.</summary>
    public static JArray GetPlayerArmyLog()
    {
        var army = new JArray();
        // Empty slots are skipped, so a position in the array isn't a slot number.
        for (var i = 0; i < PlayerSlots; i++)
            if (Player.current.GetPickedUnit(i, out _) is { } unit)
                army.Add(new JObject { ["id"] = unit.name, ["count"] = unit.amount });
        return army;
    }

    /// <summary>Adds the result, the losses and the rewards of a finished battle.</summary>
    public static void FillBattleEndLog(BattleScene scene, JObject obj)
    {
        obj["win"] = BattleResult.win;
        obj["time"] = scene.battleTime;
        AddUnlessZero(obj, "gold", BattleResult.gold);
        AddUnlessZero(obj, "xp", BattleResult.xp);
        // The pattern fails for null and for an empty list alike, and then the key is left out.
        if (BattleResult.itemResources is { Count: > 0 } resources)
            obj["itemResources"] = new JArray().AddRange(resources, Describe);
        // Without a player's side ArmyOf gives an empty list, so this key is still written, as an
        // empty array.
        obj["losses"] = new JArray().AddRange(ArmyOf(scene.userPlayer), Describe);
        if (scene.userPlayer is BattlePlayer human)
            AddUnlessZero(obj, "manaSpent", human.runesSpent);
    }

    /// <summary>
    /// A missing key in the log therefore means zero.
    /// </summary>
    private static void AddUnlessZero(JObject obj, string key, int value)
    {
        if (value != 0)
            obj[key] = value;
    }

    private static bool Describe(ItemResource resource, out JValue? row)
    {
        row = new JObject { ["id"] = resource.id, ["amount"] = resource.amount };
        return true;
    }

    /// <summary>
    /// The count is the difference between start and end: 20 creatures of which 14 remain give 6.
    /// </summary>
    private static bool Describe(CreatureStack stack, out JValue? row)
    {
        var losses = new JObject
        {
            ["id"] = stack.creature.metadata.className,
            ["count"] = stack.startCount - stack.count,
        };
        // The summoned mark takes precedence: a summoned stack without an original index isn't
        // marked as extra.
        if (stack.isSummoned)
            losses["summoned"] = true;
        else if (stack.originalIndex is null)
            losses["extra"] = true;
        AddUnlessZero(losses, "damaged", stack.totalDamaged);
        AddUnlessZero(losses, "healed", stack.totalHealed);
        row = losses;
        return true;
    }
}
