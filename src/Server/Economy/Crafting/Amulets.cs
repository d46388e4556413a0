/*
 * Lists the terms of amulet recipes, checks orders against them and draws the result. Terms are
 * the base row of the rules plus the craftFromLevel rows that the player's level has reached. The
 * last row counts, not the one with the highest level, so craftFromLevel must be sorted by
 * ascending level. Check and Confirm share the "amulets" record, in which Confirm notes when a
 * recipe was used and Check reads it for the cooldown.
 */
namespace Hexbanner.Server;

/// <summary>Crafting of amulets: prices and cooldowns by player level, and the random result.</summary>
[Operation(8)]
internal sealed class Amulets : Operation
{
    /// <summary>Name of the record with the last use of each recipe.</summary>
    private const string RecordName = "amulets";

    public override IReadOnlyList<string> Identity => ["timestamp", "item"];

    [Action("getRemoteAmuletRecipes")]
    private static JObject List(Call call)
    {
        var terms = new JObject();
        foreach (var option in (string[])["paid", "craft"])
        {
            var grades = new JObject();
            // The grades are taken from the base row, which is the first that GetTerms returns, so
            // Last() finds at least that one.
            foreach (var grade in Rules(call).Object(option)!.Select(row => row.Key))
                grades[grade] = Resolve(call, GetTerms(call, option, grade).Last());
            terms[option] = grades;
        }
        return new() { ["data"] = terms };
    }

    private static JObject Rules(Call call) => call.Server.Rules["crafting"].Object("amulets")!;

    /// <summary>The initial terms, followed by those of reached levels. The last ones are valid.</summary>
    private static IEnumerable<JObject> GetTerms(Call call, string option, string grade) =>
        (Rules(call).Array("craftFromLevel") ?? []).Where(row => row.Int("fromLevel") <= call.Account.Level)
        .Prepend(Rules(call)).Select(row => row.Object(option).Object(grade)).OfType<JObject>();

    /// <summary>Replaces a choice of materials by the one that the player owns most of.</summary>
    private static JObject Resolve(Call call, JObject terms)
    {
        if (terms.Array("slots") is not { } slots)
            return terms;
        // The slots are replaced in a new object, because the terms belong to the rules that the
        // server uses for all players. On equal amounts the first choice is taken.
        var resolved = new JObject().AppendExtra(terms)!;
        resolved["slots"] = slots
            .Select(slot => (JValue)new JArray { Choices(call, slot).MaxBy(id => CountOf(call, id)), slot.Array()![1] }).ToJArray();
        return resolved;
    }

    /// <summary>The materials that an ingredient slot accepts.</summary>
    private static string[] Choices(Call call, JValue? slot)
    {
        // A slot is a pair of id and amount. The id is either a key in "picks", which stands for
        // several materials, or a material itself.
        var id = slot.Array()![0].String()!;
        return call.Server.Rules["crafting"].Object("picks").Array(id) is { } choices
            ? [.. choices.Select(choice => choice.String()!)]
            : [id];
    }

    private static int CountOf(Call call, string id) =>
        call.Account.Document.Object("itemResources").Object(id).Int("amount");

    public override void Check(Call call, JObject order)
    {
        var (recipe, option) = Find(call, order);
        var terms = GetTerms(call, option, recipe.Grade.ToString()).ToList();
        var waited = call.Read(RecordName) is { } kept && kept.ContainsKey(recipe.Name)
            ? call.Now - kept.DateTimeUtc(recipe.Name)
            : TimeSpan.MaxValue;
        // The count is tested first because terms[^1] fails on an empty list. A recipe that was
        // never used has waited TimeSpan.MaxValue and passes any cooldown.
        if (terms.Count == 0 || waited.TotalSeconds < terms[^1].Int("cooldown"))
            throw new Refusal("not_available");
        var cost = ReadCost(order.Value("cost"));
        // Price and ingredients may fit any reached row, while the cooldown above comes from the
        // last row alone.
        if (cost.currency != recipe.Cost.currency || !terms.Exists(one => IsPaid(call, order, recipe, cost.value, one)))
            throw new Refusal(WrongPrice);
    }

    private static bool IsPaid(Call call, JObject order, RecipeEntry recipe, int price, JObject terms)
    {
        var made = call.Account.Document.Object("variables").Object(recipe.Name).Int("count");
        // With a base of 50, an increment of 10 and 3 amulets made, at least 80 diamonds are due.
        // In other currencies the recipe's own price applies.
        var least = recipe.Cost.currency == GameCurrency.Diamonds
            ? terms.Int("diamondBase") + made * terms.Int("diamondInc")
            : recipe.Cost.value;
        var given = CraftOrder.IngredientsOf(order);
        // Each slot needs one of its materials in exactly the listed amount. Terms without slots
        // ask only for the price.
        return price >= least
            && (terms.Array("slots") ?? [])
                .All(slot => Choices(call, slot).Any(id => given.Contains((id, slot.Array()![1].Int()))));
    }

    public override JObject Confirm(Call call, JObject order)
    {
        var (recipe, option) = Find(call, order);
        // Last() throws when there are no terms, a case that Check refuses.
        var terms = GetTerms(call, option, recipe.Grade.ToString()).Last();
        var random = call.Random("amulet", call.Account.Id, recipe.Name, order.Long("timestamp"));
        var isBetter = random.Chance(terms.Double("probability"));
        var worn = call.Account.Belongings.FindWorn("amulet");
        // The worn kind gets its own chance first. The pick among all amulets can still hit it.
        var kind = worn is not null && random.Chance(Rules(call).Double("ofWornKind"))
            ? worn
            : random.Pick([.. call.Server.Catalogue.Items.Values.Where(item => item.Slot == "Amulet").Select(item => item.Name)]);
        var kept = call.Read(RecordName) ?? new JObject();
        // Starts the cooldown of this recipe and leaves the times of the others.
        kept[recipe.Name] = call.Now;
        call.Write(RecordName, kept);
        return new()
        {
            ["level"] = isBetter ? terms.Int("possibleResult") : recipe.Grade,
            ["amuletType"] = kind,
            ["success"] = isBetter,
        };
    }

    /// <summary>
    /// The currency of the recipe, not of the order, decides between the "paid" and "craft" terms.
    /// Recipes for items of other slots are refused.
    /// </summary>
    private static (RecipeEntry Recipe, string Option) Find(Call call, JObject order) =>
        call.Server.Catalogue.Recipes.GetValueOrDefault(order.String("item") ?? "") is { } recipe
        && call.Server.Catalogue.Items[recipe.Item].Slot == "Amulet"
            ? (recipe, recipe.Cost.currency == GameCurrency.Diamonds ? "paid" : "craft")
            : throw new Refusal("not_available", detail: "item");
}
