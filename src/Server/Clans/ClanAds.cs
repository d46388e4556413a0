namespace Hexbanner.Server;

/// <summary>Advertisements of clans: an advertised clan is listed first, and more AI players join it than usual.</summary>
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

    public static int PriceOf(Call call) => RulesOf(call).Int("diamondsCost");

    /// <summary>Whether the player has the permission and no advertisement is running.</summary>
    public static bool MayAdvertise(Call call) =>
        ClanMember.Find(call.Server, call.Account.Id) is { } member
        && call.Server.Rules["vars"].Array("clanAdRoles")!.Any(role => role.Int() == (int)member.Role)
        && !Clan.Find(call.Server, member.Clan)!.IsAdvertised(call.Now);

    /// <summary>The id of the clan that the player can advertise. Fails if he can't.</summary>
    public static long FindClan(Call call) =>
        MayAdvertise(call) ? ClanMember.Find(call.Server, call.Account.Id)!.Clan : throw new Refusal("not_allowed");

    public static void Begin(Call call, long clan)
    {
        ClanMates.CatchUp(call.Server, clan);
        call.Db.Run("delete from clan_ad_view where clan = ?1", clan);
        call.Db.Run("update clan set ad_until = ?2, ad_views = ?3 where id = ?1",
            clan, call.Now.AddSeconds(RulesOf(call).Int("seconds")), RulesOf(call).Int("clanAdMaxViews"));
    }

    /// <summary>Counts that the player has seen the advertisement. Each household counts once, or one player could use up all views.</summary>
    public static void CountView(Call call, long clan)
    {
        if (call.Db.Run("insert into clan_ad_view values (?1, ?2) on conflict do nothing", clan, call.Address) > 0)
            call.Db.Run("update clan set ad_views = ad_views - 1 where id = ?1", clan);
    }

    /// <summary>Starts an advertisement that was bought for money, which some seasons offer.</summary>
    [OnPayment]
    private static void BeginPaid(Call call, Payment payment)
    {
        if (payment.Product == Product && ClanMember.Find(call.Server, call.Account.Id) is { } member)
            Begin(call, member.Clan);
    }
}

/// <summary>Sells an advertisement for money.</summary>
internal sealed class ClanAdSale : Sale
{
    public override (string Product, JObject Goods)? Find(Call call, int offer, Account receiver)
    {
        var offers = Clan.Rules(call.Server).Object("ad").Array("offerData")!;
        if (offers.OfType<JObject>().FirstOrDefault(ad => ad.Int("id") == offer) is not { } ad)
            return null;
        return ClanAds.MayAdvertise(call)
            ? (ad.String("product")!, new JObject { ["type"] = (int)ParcelItemType.ClanAd })
            : throw new Refusal("not_available");
    }
}

/// <summary>Buys an advertisement for diamonds.</summary>
[Operation(27)]
internal sealed class ClanAdOrder : Operation
{
    public override void Check(Call call, JObject order)
    {
        ClanAds.FindClan(call);
        CheckPrice(order, new(GameCurrency.Diamonds, ClanAds.PriceOf(call)));
    }

    public override JObject Confirm(Call call, JObject order)
    {
        ClanAds.Begin(call, ClanAds.FindClan(call));
        return new JObject { ["success"] = true };
    }
}
