namespace Hexbanner.Server;

/// <summary>
/// The advertisement of a clan: whoever looks for a clan sees it first, and it brings more rivals than would come by themselves.
/// </summary>
internal static class ClanAds
{
    private const string Product = "clan_ad";

    private static JObject RulesOf(Call call) => Clan.Rules(call.Server).Object("ad")!;

    [Action("getClanAdOffer")]
    private static JObject GetOffer(Call call)
    {
        FindClan(call);
        return new JObject { ["offerData"] = RulesOf(call).Array("offerData"), ["diamondsCost"] = PriceOf(call) };
    }

    /// <summary>Gifts of diamonds for a clan mate.</summary>
    [Action("getClanGiftOffer")]
    private static JObject GetGifts(Call call)
    {
        ClanMember.Playing(call);
        return new JObject { ["offerData"] = Clan.Rules(call.Server).Array("giftOffers") };
    }

    public static int PriceOf(Call call) => RulesOf(call).Int("diamondsCost");

    /// <summary>Officers may, one advertisement after the other.</summary>
    public static bool MayAdvertise(Call call) =>
        ClanMember.Find(call.Server, call.Account.Id) is { } member
        && call.Server.Rules["vars"].Array("clanAdRoles")!.Any(role => role.Int() == (int)member.Role)
        && !Clan.Find(call.Server, member.Clan)!.IsAdvertised(call.Now);

    /// <summary>The clan for which the player may advertise now.</summary>
    public static long FindClan(Call call) =>
        MayAdvertise(call) ? ClanMember.Find(call.Server, call.Account.Id)!.Clan : throw new Refusal("not_allowed");

    public static void Begin(Call call, long clan)
    {
        ClanMates.CatchUp(call.Server, clan);
        call.Db.Run("update clan set ad_until = ?2, ad_views = ?3 where id = ?1",
            clan, call.Now.AddSeconds(RulesOf(call).Int("seconds")), RulesOf(call).Int("clanAdMaxViews"));
    }

    /// <summary>In some seasons it is sold for money.</summary>
    [OnPayment]
    private static void BeginPaid(Call call, Payment payment)
    {
        if (payment.Product == Product && ClanMember.Find(call.Server, call.Account.Id) is { } member)
            Begin(call, member.Clan);
    }
}

/// <summary>The advertisement for diamonds.</summary>
[Operation(27)]
internal sealed class ClanAdOrder : Operation
{
    public override void Check(Call call, JObject order)
    {
        ClanAds.FindClan(call);
        if (!GameCost.TryReadFromJson(order.Object("cost"), out var cost)
            || cost.currency != GameCurrency.Diamonds || cost.value != ClanAds.PriceOf(call))
            throw new Refusal(Refusal.InvalidInput, detail: "cost");
    }

    public override JObject Confirm(Call call, JObject order)
    {
        ClanAds.Begin(call, ClanAds.FindClan(call));
        return new JObject { ["success"] = true };
    }
}
