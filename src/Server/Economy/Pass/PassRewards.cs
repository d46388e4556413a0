/*
 * Turns the entries of the track into amounts to show and goods to hand over. Resolve gives the
 * pair for display and sums; Draw starts from the same pair and makes the goods, for a PassReward
 * order or for the parcel of a past season. Draw needs points that have a row, and it may return
 * null, which both callers handle.
 */
namespace Hexbanner.Server;

/// <summary>Draws the rewards of the battle pass, which pass.json lists as [kind, amount].</summary>
internal static class PassRewards
{
    private static readonly string[] grindstones = ["warrior_stone", "defender_stone", "archer_stone", "mage_stone"];

    /// <summary>Calculates the amount for the player's level.</summary>
    public static JArray Resolve(Call call, JValue? reward)
    {
        var pair = (JArray)reward!;
        return new() { pair[0], Growth.Resolve(call, pair[1]) };
    }

    /// <summary>Draws the reward, always the same for one place on the track.</summary>
    public static JObject? Draw(Call call, PassState state, int points, bool premium)
    {
        var reward = Resolve(call, state.FindRow(points)![premium ? 1 : 2]);
        var (kind, amount) = ((TypeSlot)reward[0].Int(), reward[1].Int());
        // The seed names the account, season, row and track, so a save that is refused and sent
        // again doesn't roll anew.
        var rewards = new Rewards(call, call.Random("pass", call.Account.Id, state.Season.Id, points, premium));
        switch (kind)
        {
            case TypeSlot.Gold: return new() { ["type"] = "gold", ["gold"] = amount };
            case TypeSlot.Diamonds: return new() { ["type"] = "diamonds", ["diamonds"] = amount };
            case TypeSlot.CreatureRare or TypeSlot.CreatureElite or TypeSlot.CreatureLegend or TypeSlot.CreatureSpecial:
                // Draws one creature and makes the amount its count, instead of drawing that many
                // times.
                var creature = rewards.Draw(CreatureSlot(kind, state.Rules.Double("newCreature")));
                if (creature is not null)
                    creature.Object("unit")!["count"] = amount;
                return creature;
            case TypeSlot.AmuletGold or TypeSlot.AmuletSilver:
                var grade = kind == TypeSlot.AmuletGold ? Tables.AmuletKind.Gold : Tables.AmuletKind.Silver;
                // The slot takes its amount in "amountWood", so each amulet is multiplied up by
                // its grade. If an upgrade took 3 amulets and the grade had the value 2, an amount
                // of 2 would become 9 * 2 = 18.
                var pieces = (int)Math.Pow(Tables.CountAmuletForUpgrade, (int)grade) * amount;
                return rewards.Draw(new JObject { ["type"] = "Amulet", ["amountWood"] = pieces });
            default:
                var stones = grindstones.Select(stone => (JValue)stone).ToJArray();
                return rewards.Draw(new JObject { ["type"] = "itemResource", ["from"] = stones, ["count"] = amount });
        }
    }

    private static JObject CreatureSlot(TypeSlot kind, double newChance)
    {
        if (kind == TypeSlot.CreatureSpecial)
            return new() { ["type"] = "unit", ["special"] = true };
        var drawn = kind switch
        {
            TypeSlot.CreatureRare => CreatureRareness.Rare,
            TypeSlot.CreatureElite => CreatureRareness.Elite,
            _ => CreatureRareness.Legend,
        };
        // One weight for each rareness in the order of the enum, with 1 for the wanted one and 0
        // elsewhere, so no other can be drawn.
        var weights = Enum.GetValues<CreatureRareness>().Select(rareness => (JValue)(rareness == drawn ? 1 : 0));
        return new() { ["type"] = "unit", ["rareness"] = weights.ToJArray(), ["new"] = newChance };
    }
}
