/*
 * Buys products in the practice store and follows them through the payment service, the parcel and
 * the save, while messages get lost or the game or server stops in between. Buy starts a purchase
 * and answers the store's question, Finish waits for its end, and Restore does what a returning
 * player's game does to pick up unfinished ones. CheckArrival then proves that the goods came
 * exactly once. Faults are set with network.Next shortly before the step they should hit. Begin
 * must precede these steps, and StartScreen must follow each Restart.
 */
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>Purchases from the practice store to the delivered goods, with the real payment service.</summary>
public sealed class PurchaseTests : OnlineTest
{
    private const string Product = "hexbanner.diamonds_2";
    /// <summary>
    /// The sum of the base and bonus value that the showcase states for the product.
    /// </summary>
    private const int DiamondsInIt = 33;

    /// <summary>
    /// Set by Buy and read by CheckArrival, so it refers to the latest call of Buy.
    /// </summary>
    private int diamondsBefore;

    public PurchaseTests() => StartScreen();

    /// <summary>
    /// The name under which faults for the payment service are registered. It can be read only
    /// after Begin, when the server exists.
    /// </summary>
    private string payments => "pay/" + server!.Secrets.PaysProject;

    private static void StartScreen() => new GameObject("camera").AddComponent<Camera>();

    /// <summary>
    /// Fails the test if the showcase doesn't load in time, so callers can use its products at
    /// once.
    /// </summary>
    private static IapShowcase LoadShowcase()
    {
        var showcase = IapManager.GetShowcase();
        Assert.True(HeadlessHost.RunUntil(() => showcase.IsLoaded));
        return showcase;
    }

    /// <summary>
    /// Notes the diamonds first, then starts the purchase and answers the prompt after half a
    /// second. It returns without waiting for the result, which allows a test to end the game in
    /// the middle.
    /// </summary>
    private IapPurchase Buy(bool yes = true, int offer = 0)
    {
        diamondsBefore = player.diamonds;
        var purchase = IapManager.Purchase(LoadShowcase(), Product, offer);
        HeadlessHost.RunSeconds(0.5f);
        Prompts.Answer(yes);
        return purchase;
    }

    /// <summary>
    /// Waits for any end, including errors and cancellation; the caller has to check the result.
    /// </summary>
    private static IapPurchase Finish(IapPurchase purchase)
    {
        Assert.True(HeadlessHost.RunUntil(() => purchase.IsCompleted));
        return purchase;
    }

    [Fact]
    public void AProductBringsTheDiamondsThatTheShowcaseLists()
    {
        Begin();
        var product = Array.Find(LoadShowcase().Products, shown => shown.Product.Id == Product);
        Assert.Equal((true, DiamondsInIt), (product.IsAvailable, product.BaseValue + product.BonusValue));
        var purchase = Finish(Buy());
        Assert.Equal((IapPurchaseResult.Completed, IapPurchasePhase.Finished), (purchase.Result, purchase.Phase));
        Assert.Equal([new ParcelConsumedDiamonds(DiamondsInIt, null)], purchase.ParcelResults);
        Assert.Equal(diamondsBefore + DiamondsInIt, player.diamonds);
    }

    [Fact]
    public void PricesFollowTheLanguage()
    {
        Begin();
        // The price is read from a newly requested showcase each time, so the second text must
        // reflect the changed language.
        Assert.Contains("play coin", ReadPrice());
        Localization.currentLocale = LocalizationLanguage.Russian;
        Assert.Contains("игр. монет", ReadPrice());

        static string ReadPrice() => Array.Find(LoadShowcase().Products, shown => shown.Product.Id == Product)!.Product.PriceText;
    }

    [Fact]
    public void ACancelledPurchaseCostsNothing()
    {
        Begin();
        var purchase = Finish(Buy(yes: false));
        Assert.Equal(IapPurchaseResult.UserCanceled, purchase.Result);
        Assert.Equal(diamondsBefore, player.diamonds);
        // The cancelled attempt must leave nothing behind that blocks the product.
        Assert.Equal(IapPurchaseResult.Completed, Finish(Buy()).Result);
    }

    [Fact]
    public void GoodsThatTheClientCannotGiveAreReportedAsOutstanding()
    {
        Begin();
        LoadShowcase();
        // The payment succeeds as order 7, but the parcel of that order holds a type that the
        // client can't read. The purchase therefore ends as Waiting, neither completed nor failed.
        SampleReplies.Give(player.hostBehaviour, "purchase", new JObject { ["success"] = true, ["finished"] = true, ["order_id"] = "7" });
        SampleReplies.Give(player.hostBehaviour, "getParcels", (JObject)JValue.FromJson(
            """{"items":[{"id":7,"type":17,"itemId":"x","source":"purchase","extra":{"orderId":"7"}}]}""")!);
        Assert.Equal(IapPurchaseResult.Waiting, Finish(Buy()).Result);
    }

    /// <summary>Whichever message is lost, and wherever the game or the server ends.</summary>
    [Theory]
    [InlineData("purchase", NetworkError.LoseRequest, false)]
    [InlineData("purchase", NetworkError.LoseRequest, true)]
    [InlineData("purchase", NetworkError.LoseReply, false)]
    [InlineData("purchase", NetworkError.LoseReply, true)]
    [InlineData("purchase", NetworkError.Silence, true)]
    [InlineData("purchase", NetworkError.Twice, true)]
    [InlineData("purchase", NetworkError.Late, true)]
    [InlineData("getParcels", NetworkError.LoseReply, false)]
    [InlineData("getParcels", NetworkError.LoseReply, true)]
    [InlineData("save", NetworkError.LoseRequest, true)]
    [InlineData("save", NetworkError.LoseReply, false)]
    [InlineData("save", NetworkError.LoseReply, true)]
    public void AnInterruptedPurchaseIsDeliveredOnce(string action, NetworkError networkError, bool endsGame)
    {
        Begin();
        LoadShowcase();
        // Purchases travel under the path of the payment service, the other actions under their
        // own name. The showcase is loaded before this, so its first requests are over when the
        // fault is set.
        network.Next(action == "purchase" ? payments : action, networkError);
        Buy();
        if (endsGame)
        {
            // Buy has only answered the prompt, so the game ends here with the purchase under way.
            Restart();
            StartScreen();
        }
        CheckArrival();
    }

    [Fact]
    public void APurchaseIsDeliveredAfterARestartOfTheServer()
    {
        Begin();
        LoadShowcase();
        StopServer();
        // The store has taken the payment, but the service can't be reached. The error must not
        // lose the order, which is delivered once the server is back.
        Assert.Equal(IapPurchaseResult.Error, Finish(Buy()).Result);
        RestartServer();
        CheckArrival();
    }

    /// <summary>
    /// Needs a preceding Buy for the number of diamonds. Restore looks three times, so a double
    /// delivery would show as 66 instead of 33. The save comes before the counters are read because
    /// they have to show one purchase of 33 diamonds; the new purchase comes last, as it would
    /// change both.
    /// </summary>
    private void CheckArrival()
    {
        Restore();
        Assert.Equal(diamondsBefore + DiamondsInIt, player.diamonds);
        Save();
        Assert.Equal((1, DiamondsInIt), (player.cache.purchases, player.cache.purchasedDiamonds));
        // The store has forgotten it, so it sells the product again.
        Assert.Equal(IapPurchaseResult.Completed, Finish(Buy()).Result);
    }

    private const string SaleProduct = "hexbanner.sale_diamonds";
    private const int DiamondsOfSale = 136;

    /// <summary>Skips to the day of the calendar on which the sale is open, and returns its id.</summary>
    private static int FindSale()
    {
        int sale;
        // Without a match FirstOrDefault yields an empty offer with id 0, which means that the
        // sale isn't open yet. The save after each skipped day fetches the offers of the new day.
        while ((sale = player.cache.offers.offers.FirstOrDefault(offer => offer.productId == "sale_diamonds").id) == 0)
        {
            Clock.Skip(TimeSpan.FromDays(1));
            Save();
        }
        // The description of the offer is fetched before anyone tries to buy it.
        Finish(Remote.DescribeOffer(sale));
        return sale;
    }

    /// <summary>Attempts without a payment bring nothing, and the paid one brings what was shown.</summary>
    [Fact]
    public void AnOfferIsSoldOnceAfterSeveralInterruptedAttempts()
    {
        Begin();
        var sale = FindSale();
        var before = player.diamonds;
        // Without an answer the store's question stays open, which is how the test lets the game
        // end at that point.
        IapPurchase Try(bool? answer = null)
        {
            var purchase = IapManager.Purchase(LoadShowcase(), SaleProduct, sale);
            HeadlessHost.RunSeconds(1);
            if (answer is { } yes)
                Prompts.Answer(yes);
            return purchase;
        }
        // Reads the server's own table of armed offers, since the client can't show whether one
        // was left behind.
        int CountArmed() => (int)server!.Db.Number("select count(*) from armed_product");

        network.Next("armOffer", NetworkError.LoseRequest);
        var lost = Try();
        // The request to arm the offer never arrived, so the attempt ends before the store asks
        // anything.
        Assert.Equal((IapPurchaseResult.OfferError, IapPurchase.ProblemOfferUnknown), (lost.Result, lost.ProblemCode));
        // Other purchases don't wait for it.
        Assert.Equal(IapPurchaseResult.UserCanceled, Finish(Buy(yes: false)).Result);

        // Cancelling has to disarm the offer again, hence 0 rows.
        Assert.Equal((IapPurchaseResult.UserCanceled, 0), (Finish(Try(answer: false)).Result, CountArmed()));

        // The game ends while the store asks.
        Try();
        // This time nobody answered, so the armed row remains when the game ends. It must bring no
        // diamonds by itself and must not block the later sale.
        Assert.Equal(1, CountArmed());
        Restart();
        StartScreen();
        Restore();
        Assert.Equal(before, player.diamonds);

        // It ends again after the sale, before it has heard of the order.
        LoadShowcase();
        // The server has booked the sale but the client never hears of it, so the diamonds can
        // only come through Restore.
        network.Next(payments, NetworkError.LoseReply);
        Try(answer: true);
        Restart();
        StartScreen();
        Restore();
        Assert.Equal(before + DiamondsOfSale, player.diamonds);
        // The offer is used up after one sale, and the server refuses to arm it again.
        var again = Finish(Try());
        Assert.Equal((IapPurchaseResult.OfferError, IapPurchase.ProblemOfferAlreadyAccepted), (again.Result, again.ProblemCode));
    }

    [Fact]
    public void AnUnreadableReplyEndsThePurchase()
    {
        Begin();
        // The field should be a boolean. The purchase has to end with an error instead of hanging,
        // and the ordinary purchase after it shows that nothing stays locked.
        SampleReplies.Give(EngineObject.FindObjectOfType<Camera>()!, "armOffer", new JObject { ["success"] = "perhaps" });
        Assert.Equal(IapPurchaseResult.Error, Finish(IapManager.Purchase(LoadShowcase(), SaleProduct, 5)).Result);
        Assert.Equal(IapPurchaseResult.Completed, Finish(Buy()).Result);
    }

    /// <summary>The store still has an unfinished purchase of the same product, which is delivered first.</summary>
    [Fact]
    public void AnUndeliveredPurchaseIsCompletedInsteadOfASecondOne()
    {
        Begin();
        LoadShowcase();
        // The store has the payment, but the service never got word of it.
        network.Next(payments, NetworkError.LoseRequest);
        Assert.Equal(IapPurchaseResult.Error, Finish(Buy()).Result);
        var second = IapManager.Purchase(LoadShowcase(), Product, 0);
        // No prompt is answered here: the store refuses a second purchase while the first is open.
        // The 20 seconds after it are enough to deliver the first, and 33 diamonds rather than 66
        // show that only one was made.
        Assert.Equal(IapPurchaseResult.PlatformError, Finish(second).Result);
        HeadlessHost.RunSeconds(20);
        Assert.Equal(diamondsBefore + DiamondsInIt, player.diamonds);
    }

    [Theory]
    [InlineData(NetworkError.LoseRequest)]
    [InlineData(NetworkError.Silence)]
    public void ASignedRequestIsSentToTheNextServerAfterAFailure(NetworkError networkError)
    {
        Begin();
        var server = GameConfig.server;
        // The first address in the list is the one that fails, either at once or by never
        // answering. The request then has to move on to the real servers behind it.
        network.Next("down", networkError);
        using var request = new SignedServiceRequest(
            server.paysProject, ["http://127.0.0.1/down/", .. server.GetPaysServers()], server.paysSecret, "prepare",
            [("session", Remote.remoteSessionToken)]);
        Finish(request);
        Assert.Equal("0", request.Result.String("error_code"));
        // With no server to ask, the request still completes, with null as its result, so a caller
        // that waits for it isn't stuck.
        using var unanswered = new SignedServiceRequest(server.paysProject, [], server.paysSecret, "prepare", []);
        Finish(unanswered);
        Assert.Equal((true, null), (unanswered.IsCompleted, unanswered.Result));
    }

    [Fact]
    public void StoreMessagesAreQueuedForTheFirstListenerAndHandledInOrder()
    {
        var heard = new List<string>();
        var listeners = new BillingListeners<int>(player.hostBehaviour, code => heard.Add($"done {code}"));
        System.Collections.IEnumerator Slowly(int code)
        {
            yield return new WaitSeconds(1);
            heard.Add($"first {code}");
        }
        // Reported before anyone listens, so the message has to wait for the first Add.
        listeners.Report(7);
        listeners.Add(Slowly);
        // Returns null instead of a coroutine, which counts as finished at once. It still runs
        // only after the slow listener's second has passed, and the callback given to the
        // constructor comes last.
        listeners.Add(code =>
        {
            heard.Add($"last {code}");
            return null;
        });
        HeadlessHost.RunSeconds(2);
        Assert.Equal(["first 7", "last 7", "done 7"], heard);
    }

    /// <summary>Does several times what the city does to complete interrupted purchases.</summary>
    private static void Restore()
    {
        // Several rounds, because one may only settle the order and the next fetch its parcel.
        // Alerts are closed at the end of each so that they don't stand in the way of the next.
        for (var visit = 0; visit < 3; visit++)
        {
            IapManager.Activate();
            HeadlessHost.RunSeconds(20);
            player.CheckParcels(false);
            HeadlessHost.RunSeconds(5);
            foreach (var news in EngineObject.FindObjectsOfType<AlertPopup>())
                news.Close();
        }
    }
}
