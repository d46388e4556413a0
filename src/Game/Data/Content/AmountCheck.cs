namespace Hexbanner;

/// <summary>Compares amounts in the data files with similar ones, to find those with a digit too many or too few.</summary>
internal static class AmountCheck
{
    /// <summary>The largest of similar amounts is at most this many times the next one.</summary>
    private const int MostSteps = 5;

    [Check("amounts")]
    private static IEnumerable<string> FindErrors() =>
    [
        .. FindOutliers("tasks/tasks: the target", Read<JArray>("tasks/tasks").Select(task => task!.Int("target"))),
        .. Read<JObject>("server/chests").Object("pools")!.Values.SelectMany(pool => pool!.Array()!)
            .GroupBy(reward => reward!.String("type"), reward => reward!.Int("weight"))
            .SelectMany(weights => FindOutliers($"server/chests: the weight of {weights.Key}", weights)),
        .. FindCheapPacks("Data/Shops", Read<JObject>("Data/Shops").Array("goldPacks")!, "amount"),
        .. FindCheapPacks("server/products", Read<JObject>("server/products").Array("products")!
            .Where(product => product!.String("id")!.StartsWith("diamonds_", StringComparison.Ordinal)), "base"),
    ];

    private static T Read<T>(string path) where T : JValue => (T)JValue.FromJson(Resources.Load<string>(path)!)!;

    private static IEnumerable<string> FindOutliers(string what, IEnumerable<int> amounts)
    {
        int[] largest = [.. amounts.OrderDescending().Take(2)];
        if (largest.Length == 2 && largest[0] > MostSteps * largest[1])
            yield return $"{what} is once {largest[0]}, and otherwise at most {largest[1]}.";
    }

    /// <summary>A dearer pack never gives less for the same money.</summary>
    private static IEnumerable<string> FindCheapPacks(string file, IEnumerable<JValue?> packs, string amount)
    {
        var best = 0f;
        foreach (var pack in packs.OfType<JObject>().OrderBy(pack => pack.Int("price")))
        {
            var worth = (float)(pack.Int(amount) + pack.Int("bonus")) / pack.Int("price");
            if (worth < best)
                yield return $"{file}: a smaller pack gives more for the same money than {pack.ToJson()}.";
            best = Math.Max(best, worth);
        }
    }
}
