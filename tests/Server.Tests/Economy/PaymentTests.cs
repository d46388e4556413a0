/*
 * Checks purchases with real money, from the signed request of the payment service to the parcel.
 * Ask signs a form and hands it to AnswerPayment, FindUid exchanges a player's session for a uid,
 * and Report uses that uid to report a product with its receipt. A pack of diamonds can be bought
 * at once, but a bundle needs an offer reserved by Payments.Arm, which sets the goods and the
 * receiver. The tests of offers therefore also call Payments directly.
 */
using System.Security.Cryptography;
using System.Text;

namespace Hexbanner.Server.Tests;

public class PaymentTests : ServerTest
{
    private const string Diamonds = "hexbanner.diamonds_6";
    private const string Bundle = "hexbanner.bundle_camp";

    /// <summary>
    /// Serves as the receipt of a purchase. Reports with the same value are repeats of one
    /// purchase, so a test that needs a second one replaces the letter.
    /// </summary>
    private static readonly string token = new('a', 32);

    private JObject Ask(string action, params (string Name, string Value)[] fields) => Ask(Server.Secrets.PaysSecret, action, fields);

    /// <summary>
    /// Takes the secret as a parameter so that a test can also sign with a wrong one.
    /// </summary>
    private JObject Ask(string secret, string action, (string Name, string Value)[] fields)
    {
        var form = new Form();
        foreach (var (name, value) in fields.Append(("action", action)))
            form.Texts[name] = value;
        // What is signed is the project, then the fields as name=value in ordinal order of their
        // names with nothing between them, then the secret. For prepare the middle part is
        // "action=prepare" followed directly by "session=" and its value. The field sig is added
        // afterwards, as it can't be part of its own hash.
        var signed = Server.Secrets.PaysProject
            + string.Concat(form.Texts.OrderBy(field => field.Key, StringComparer.Ordinal).Select(field => $"{field.Key}={field.Value}")) + secret;
        form.Texts["sig"] = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(signed)));
        return Server.AnswerPayment(Server.Secrets.PaysProject, form, "127.0.0.1");
    }

    private string FindUid(TestPlayer player) => Ask("prepare", ("session", player.Session)).String("uid")!;

    /// <summary>
    /// The receipt is JSON inside the field purchase and names the product itself. The field
    /// product repeats that name.
    /// </summary>
    private JObject Report(string uid, string product, string receipt) => Ask(
        "purchase", ("uid", uid), ("product", product), ("signature", ""),
        ("purchase", new JObject { ["productId"] = product, ["purchaseToken"] = receipt }.ToJson()));

    private static JArray Parcels(TestPlayer player) => player.Ask("getParcels").Array("items")!;

    [Fact]
    public void PaymentRequestsNeedAValidSignature()
    {
        var player = Join();
        // The error code "0" means success. An unknown session and a signature made with another
        // secret must both give a different one.
        Assert.Equal("0", Ask("prepare", ("session", player.Session)).String("error_code"));
        Assert.NotEqual("0", Ask("prepare", ("session", new string('0', 56))).String("error_code"));
        Assert.NotEqual("0", Ask("guessed", "prepare", [("session", player.Session)]).String("error_code"));
        // An unknown uid, or a purchase that is an array instead of an object, must get a reply
        // that says unfinished, and no parcel.
        Assert.False(Report("somebody", Diamonds, token).Bool("finished"));
        Assert.False(Ask("purchase", ("uid", FindUid(player)), ("product", Diamonds), ("purchase", "[1]")).Bool("finished"));
        Assert.Empty(Parcels(player));
    }

    [Fact]
    public void AReceiptIsDeliveredOnceAndOnlyToItsBuyer()
    {
        var buyer = Join();
        var thief = Join();
        var order = Report(FindUid(buyer), Diamonds, token);
        Assert.Equal((true, true), (order.Bool("success"), order.Bool("finished")));
        // A repeated report gets the same reply without a second parcel. The same receipt is
        // refused when it comes with the uid of another player.
        Assert.Equal(order.ToJson(), Report(FindUid(buyer), Diamonds, token).ToJson());
        Assert.False(Report(FindUid(thief), Diamonds, token).Bool("success"));
        Assert.Empty(Parcels(thief));
        var parcel = Assert.Single(Parcels(buyer));
        Assert.Equal((1, 375, order.String("order_id")), (parcel.Int("type"), parcel.Int("amount"), parcel.Object("extra").String("orderId")));
        // The largest pack has three days of blessing in it.
        Assert.Equal((12, 3), (parcel.Array("extraItems")![0].Int("type"), parcel.Array("extraItems")![0].Int("amount")));
        Assert.Equal((38, 375), (buyer.Status.Int("blessPoints"), buyer.Status.Int("purchasedDiamonds")));
    }

    /// <summary>A product without a reserved offer has no goods, so its purchase stays unfinished.</summary>
    [Fact]
    public void APurchasedOfferIsDeliveredOnceToItsReceiver()
    {
        var buyer = Join();
        var friend = Join();
        // Runs a step in the server with a Call in the buyer's name. Without the assertion a step
        // that Run reports as failed would go unnoticed.
        void Inside(Action<Call> act) => Assert.True(Server.Run("Arming", () => act(
            new Call(Server, new Form(), Account.Find(Server, buyer.Document.Long("userId")), ""))));
        var gold = new JObject { ["type"] = 2, ["amount"] = 700 };
        // Both offers belong to one product. Offer 8 is withdrawn, so the first purchase can only
        // deliver offer 7, and the second finds nothing to deliver.
        Inside(call => Payments.Arm(call, "bundle_camp", 7, random: 1, Account.Find(Server, friend.Document.Long("userId")), gold));
        Inside(call => Payments.Arm(call, "bundle_camp", 8, random: 2, null, gold));
        Inside(call => Payments.Disarm(call, 8, random: 2));
        Assert.True(Report(FindUid(buyer), Bundle, token).Bool("success"));
        Assert.False(Report(FindUid(buyer), Bundle, token.Replace('a', 'b')).Bool("finished"));
        // The friend gets the gold, and the buyer a parcel of another type. Only the delivered
        // offer counts as bought.
        Assert.Equal((int)ParcelItemType.ClanGift, Assert.Single(Parcels(buyer)).Int("type"));
        Assert.Equal((700, "gift"), (Parcels(friend)[0].Int("amount"), Parcels(friend)[0].String("source")));
        Inside(call => Assert.Equal((1, 0), (Payments.CountBought(call, 7), Payments.CountBought(call, 8))));
    }

    /// <summary>Nobody can send a player so much that he wouldn't get the gifts of his friends.</summary>
    [Fact]
    public void AHouseholdCanSendAPlayerTenGiftsADay()
    {
        var (giver, friend) = (Account.Find(Server, Join().Document.Long("userId"))!, Join());
        var receiver = Account.Find(Server, friend.Document.Long("userId"))!;
        // Pay uses this number as the receipt and raises it, so that each payment counts as a new
        // one.
        var paid = 0;
        // They are reserved before the first is paid. The buyer gets what is too much.
        for (var i = 0; i < 12; i++)
            Arm("2001:db8::/56");
        for (var i = 0; i < 12; i++)
            Pay("2001:db8::/56");
        // Twelve were paid and ten arrived at the friend. From now on the household can't even
        // reserve another gift for him.
        Assert.Equal(10, Parcels(friend).Count);
        Assert.Equal("limit_reached", Assert.Throws<Refusal>(() => Arm("2001:db8::/56")).Code);
        // Nine more addresses with ten gifts each bring the receiver to 100. After that a new
        // address is refused too, so there is a limit for the receiver besides that of a
        // household.
        for (var household = 1; household < 10; household++)
            for (var i = 0; i < 10; i++)
            {
                Arm($"10.0.0.{household}");
                Pay($"10.0.0.{household}");
            }
        Assert.Equal("limit_reached", Assert.Throws<Refusal>(() => Arm("10.0.0.10")).Code);
        // Opening the parcels doesn't make room for more. Only the next day does.
        friend.Save(("consumedParcels", Parcels(friend).Select(parcel => parcel.Value("id")).ToJArray()));
        Assert.Throws<Refusal>(() => Arm("10.0.0.10"));
        Clock.Skip(TimeSpan.FromDays(1));
        Arm("2001:db8::/56");

        Call From(string address) => new(Server, new Form(), giver, address);
        void Arm(string address) => Payments.Arm(From(address), "bundle_camp", 7, random: 1, receiver, new JObject { ["type"] = 2, ["amount"] = 700 });
        // Deliver must return a result even for a gift beyond the limit, since it has been paid
        // for and goes to the buyer.
        void Pay(string address) => Assert.NotNull(Payments.Deliver(From(address), Products.Find(From(address), "bundle_camp")!, $"{paid++}"));
    }
}
