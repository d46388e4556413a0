/*
 * Runs one attempt at a time on a special creature, with the number of failed attempts per
 * creature kept in the "lottery" record. Fill refuses a creature that the player owns and checks
 * the price, which depends on that number. Confirm draws the result, updates the number and
 * returns either the creature or the consolation rewards. Both take their terms from Tier.Find.
 */
namespace Hexbanner.Server;

/// <summary>An attempt to win a special creature. Price and chance rise with each one, up to a guarantee.</summary>
[Operation(16)]
internal sealed class CreatureLotteryOrder : Operation
{
    /// <summary>Key in chests.json, and name of the record of failed attempts by creature.</summary>
    private const string Key = "lottery";

    public override IReadOnlyList<string> Identity => ["timestamp", "unitId"];

    public override void Fill(Call call, JObject order)
    {
        var tier = Tier.Find(call, order);
        var name = order.String("unitId")!;
        if (call.Account.Belongings.Units.ContainsKey(name))
            throw new Refusal("not_available");
        // With a price of 100, a step of 20 and 3 failed attempts, the price is 160.
        CheckPrice(order, new(GameCurrency.Diamonds, tier.Price + call.Read(Key).Int(name) * tier.PriceStep), orMore: true);
    }

    public override JObject Confirm(Call call, JObject order)
    {
        var tier = Tier.Find(call, order);
        var name = order.String("unitId")!;
        var kept = call.Read(Key) ?? new JObject();
        var attempts = kept.Int(name) + 1;
        var random = call.Random(Key, call.Account.Id, name, order.Long("timestamp"));
        // This attempt is already counted, so the first one has the bare chance. With 5 percent
        // and a step of 2, the third has 9 percent, passed as 0.09. The guarantee wins whatever
        // was drawn.
        var isWon = random.Chance((tier.Chance + (attempts - 1) * tier.ChanceStep) / 100) || attempts >= tier.Guarantee;
        // A win sets price and chance back to their start.
        kept[name] = isWon ? 0 : attempts;
        call.Write(Key, kept);
        var rules = call.Server.Rules["chests"].Object(Key);
        var rewards = new Rewards(call, random);
        return new()
        {
            ["success"] = isWon,
            ["attempts"] = kept.Value(name),
            ["chestResult"] = isWon
                ? new JArray { MakePrize(call, rewards, name, rules.Object("won").Double("share")) }
                : rewards.Draw(rules.Array("missed")!),
        };
    }

    private static JObject MakePrize(Call call, Rewards rewards, string name, double share) => new()
    {
        ["type"] = "unit",
        ["unit"] = new JObject { ["id"] = name, ["count"] = rewards.CountOf(call.Server.Catalogue.Creatures[name], share) },
    };

    /// <summary>Chances in percent and prices in diamonds of a tier of special creatures.</summary>
    private sealed record Tier(double Chance, double ChanceStep, int Guarantee, int Price, int PriceStep)
    {
        public static Tier Find(Call call, JObject order)
        {
            var vars = call.Server.Rules["vars"];
            // The second value is a tier number counted from 1, so 2 reads tiers[1]. Zero, a
            // number beyond the list or a row without exactly five values is refused.
            return vars.Object("specialCreature").Value(order.String("unitId") ?? "") is JArray { Count: 2 } special
                && special[1].Int() is > 0 and var number && vars.Array("specialTiers") is { } tiers && number <= tiers.Count
                && tiers[number - 1] is JArray { Count: 5 } row
                    ? new(row[0].Double(), row[1].Double(), row[2].Int(), row[3].Int(), row[4].Int())
                    : throw new Refusal("not_available");
        }
    }
}
