/*
 * Turns a place on the battle pass track into a concrete reward. Draw finds the row for the
 * points, picks the entry for the premium or the other track, and lets Resolve settle the amount.
 * Gold and diamonds are then written out directly, while creatures, amulets and grindstones are
 * described as a slot from which Rewards draws.
 */
namespace Hexbanner.Server;

/// <summary>What the rewards on the track of the battle pass are: [kind, amount].</summary>
internal static class PassRewards
{
    private const int Gold = 1, Diamonds = 2, CreatureRare = 3, CreatureLegend = 5, CreatureSpecial = 6, AmuletGold = 7, AmuletSilver = 8;

    private static readonly string[] grindstones = ["warrior_stone", "defender_stone", "archer_stone", "mage_stone"];

    /// <summary>The reward with its amount for this player; an amount of gold grows with his level.</summary>
    public static JArray Resolve(Call call, JValue? reward)
    {
        var pair = (JArray)reward!;
        return new() { pair[0], Growth.Resolve(call, pair[1]) };
    }

    /// <summary>Draws the reward, always the same for one place on the track.</summary>
    public static JObject? Draw(Call call, long season, int points, bool premium)
    {
        var state = PassState.Of(call, season);
        // A row holds the premium reward at index 1 and the other at index 2.
        var reward = Resolve(call, state.FindRow(points)![premium ? 1 : 2]);
        var (kind, amount) = (reward[0].Int(), reward[1].Int());
        // The seed is made of the account, season, points and track, so asking again can't reroll
        // a reward.
        var rewards = new Rewards(call, new(call.Account), call.Random("pass", call.Account.Id, season, points, premium));
        switch (kind)
        {
            case Gold: return new() { ["type"] = "gold", ["gold"] = amount };
            case Diamonds: return new() { ["type"] = "diamonds", ["diamonds"] = amount };
            // Covers 3 to 6, including 4, which has no constant.
            case >= CreatureRare and <= CreatureSpecial:
                var creature = rewards.Draw(CreatureSlot(kind, state.Rules.Double("newCreature")));
                // The draw may yield nothing, and then null is passed on.
                if (creature is not null)
                    creature.Object("unit")!["count"] = amount;
                return creature;
            case AmuletGold or AmuletSilver:
                var grade = kind == AmuletGold ? Tables.AmuletKind.Gold : Tables.AmuletKind.Silver;
                // Converts to pieces by powers: if an upgrade took 3 and the grade were 2, one
                // amulet would be 3 × 3 = 9 pieces.
                var pieces = (int)Math.Pow(Tables.CountAmuletForUpgrade, (int)grade) * amount;
                return rewards.Draw(new JObject { ["type"] = "Amulet", ["amountWood"] = pieces });
            default:
                return rewards.Draw(new JObject { ["type"] = "itemResource", ["from"] = grindstones.Select(stone => (JValue)stone).ToJArray(), ["count"] = amount });
        }
    }

    private static JObject CreatureSlot(int kind, double newChance)
    {
        if (kind == CreatureSpecial)
            return new() { ["type"] = "unit", ["special"] = true };
        // Four places with a 1 at the wanted rareness: kind 3 gives [0, 1, 0, 0], kind 5 gives [0,
        // 0, 0, 1]. Kind 6 would fall outside, so it returns earlier.
        var rareness = Enumerable.Range(0, CreatureLegend - CreatureRare + 2).Select(at => (JValue)(at == kind - CreatureRare + 1 ? 1 : 0));
        return new() { ["type"] = "unit", ["rareness"] = rareness.ToJArray(), ["new"] = newChance };
    }
}
