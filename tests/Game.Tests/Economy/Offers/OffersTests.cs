/*
 * Follows offers from the server's description to their end. Describe passes descriptions to the
 * player as a remote status and starts a search, which checks the conditions and then asks the
 * server about each remaining offer. The constructor's answer records the asked ids and grants 100
 * seconds; tests that need another reply replace it before calling Describe. Time then moves
 * through Step or the time given to ReadJson, and the tests compare the active offers, their
 * status and what is reported with a save.
 */
namespace Hexbanner.Tests;

/// <summary>
/// Adds nothing to TimeOffer, so tests with this type see only the rules of the base class. The
/// static constructor below registers it, without which "testSale" would be as unknown as
/// "unheard".
/// </summary>
[OfferType("testSale")]
public sealed class TestSale : TimeOffer;

public class OffersTests : SessionTest
{
    private readonly List<int> asked = [];

    static OffersTests() => Offers.AddFrom(typeof(OffersTests).Assembly);

    public OffersTests() => answer = (_, form, request) =>
    {
        asked.Add(form.Int("offer"));
        // Every offer gets this same reply. The children entry is there for the bundle test, in
        // which offer 2 is the part of bundle 1.
        request.Answer(new JObject { ["result"] = new JObject { ["duration"] = 100, ["children"] = new JArray { 2 } } });
    };

    private static Offers offers => player.offers;

    private static string Active() => string.Join(",", offers.activeOffers.Select(offer => offer.id));

    /// <summary>Lets the server describe these offers, and looks for new ones.</summary>
    private static void Describe(params string[] descriptions)
    {
        var status = $$$"""{"offers":{"available":[{{{string.Join(",", descriptions)}}}]}}""";
        player.UpdateRemoteStatus((JObject)JValue.FromJson(status)!, update: true);
        // The new status has to raise this flag by itself; RefreshOffers then starts the search,
        // and Run gives it time to finish.
        Assert.True(offers.shouldCheck);
        offers.RefreshOffers();
        Run(10);
    }

    private static string Sale(int id, string more = "") => $$$"""{"id":{{{id}}},"type":"testSale"{{{more}}}}""";

    private static void Finish(string list, int id) => player.UpdateRemoteStatus(
        (JObject)JValue.FromJson($$$"""{"offers":{"{{{list}}}":[{{{id}}}]}}""")!, update: true);

    /// <summary>
    /// Each row adds to a sale that would otherwise begin. The player is at level 1, so levelFrom 2
    /// fails. An unknown condition such as moonPhase, or a value of the wrong type, keeps the offer
    /// from beginning instead of being ignored, while an empty "when" passes.
    /// </summary>
    [Theory]
    [InlineData("", true)]
    [InlineData(""","v":6""", false)]
    [InlineData(""","from":"2999-01-01T00:00:00Z" """, false)]
    [InlineData(""","to":"2020-01-01T00:00:00Z" """, false)]
    [InlineData(""","product":"diamonds1" """, false)]
    [InlineData(""","when":{} """, true)]
    [InlineData(""","when":{"levelFrom":1,"levelTo":1} """, true)]
    [InlineData(""","when":{"levelFrom":2} """, false)]
    [InlineData(""","when":{"levelFrom":1,"moonPhase":1} """, false)]
    [InlineData(""","when":{"levelFrom":"one"} """, false)]
    [InlineData(""","when":{"daysFrom":0} """, false)]
    [InlineData(""","when":{"daysTo":9} """, false)]
    [InlineData(""","when":{"offersNotPresent":[0,7]} """, true)]
    [InlineData(""","when":{"offerEnded":4} """, false)]
    [InlineData(""","when":{"offersEnded":[4]} """, true)]
    [InlineData(""","when":{"versionControl":"abc"} """, false)]
    [InlineData(""","when":{"allowStartFrom":"2020-01-01T00:00:00Z","allowStartTo":"2999-01-01T00:00:00Z"} """, true)]
    public void AnOfferIsActivatedIfItsConditionsHold(string more, bool begins)
    {
        // Makes offersEnded [4] hold. The row with offerEnded and a bare 4 still fails.
        player.cache.offers.MarkEnded(4);
        Describe(Sale(7, more), """{"id":8,"type":"unheard"}""");
        Assert.Equal(begins ? "7" : "", Active());
    }

    [Fact]
    public void LessImportantOffersAreNotActivatedUnlessForced()
    {
        Describe(Sale(1, ""","priority":3"""));
        // A lower number is more important. With offer 1 active at 3, offer 4 begins at 2, offer 2
        // at 4 is not even asked about, and offer 3 at 4 begins only because it is forced. Offer 4
        // is asked before offer 3 although it is listed later.
        Describe(Sale(2, ""","priority":4"""), Sale(3, ""","priority":4,"force":true"""), Sale(4, ""","priority":2"""));
        Assert.Equal("1,4,3", Active());
        Assert.Equal([1, 4, 3], asked);
    }

    [Theory]
    [InlineData(30, "")]
    [InlineData(61, "2")]
    public void AnOfferWithAnEmbargoWaitsAfterTheLastOneEnded(int minutes, string active)
    {
        Describe(Sale(1));
        // The embargo is 3600 seconds, or 60 minutes, so 30 minutes after the last end the offer
        // still waits and after 61 it begins.
        Describe(Sale(2, ""","embargo":3600"""));
        Assert.Equal("1", Active());
        // Goes past the 100 seconds of offer 1, which ends it and sets the time that is moved back
        // below.
        offers.Step(200);
        var record = new JObject { ["lastOfferEndedTime"] = offers.lastOfferEndedTimeUtc.AddMinutes(-minutes) };
        offers.ReadJson(record, Clock.utcNow);
        offers.RefreshOffers();
        Run(10);
        Assert.Equal(active, Active());
    }

    [Fact]
    public void ABundleIsOnlyActivatedWithAPart()
    {
        const string bundle = """{"id":1,"type":"complexBundle"}""";
        // The only part fails its level condition, so the bundle has nothing to sell and stays out
        // as well.
        Describe(bundle, Sale(2, ""","parentId":1,"when":{"levelFrom":9}"""));
        Assert.Equal("", Active());
        // Part 3 names bundle 8, which nobody described, so it is left out while bundle 1 begins
        // with part 2.
        Describe(bundle, Sale(2, ""","parentId":1"""), Sale(3, ""","parentId":8"""));
        Assert.Equal("1,2", Active());
    }

    [Fact]
    public void ALostConnectionEndsTheSearchForOffers()
    {
        answer = (_, form, request) =>
        {
            asked.Add(form.Int("offer"));
            // A refusal concerns one offer, so the search goes on from 1 to 2. With no_host it
            // stops, and offer 3 is never asked about.
            request.Fail(new RemoteError(form.Int("offer") == 1 ? "not_for_you" : "no_host"));
        };
        Describe(Sale(1), Sale(2), Sale(3));
        Assert.Equal([1, 2], asked);
    }

    /// <summary>Without data, the server has nothing for this player.</summary>
    [Theory]
    [InlineData("""{"type":"creature","duration":100}""", false)]
    [InlineData("""{"type":"creature","duration":100,"data":{"creature":"Nobody","percent":1}}""", true)]
    public void OnlyInvalidDataOfAnOfferIsReported(string reply, bool isReported)
    {
        answer = (_, _, request) => request.Answer(new JObject { ["result"] = JValue.FromJson(reply) });
        Describe("""{"id":7,"type":"creature"}""");
        Assert.Equal("", Active());
        // The offer stays inactive in both cases, so only the log tells missing data from invalid
        // data.
        Assert.Equal(isReported, log.Exists(line => line.Contains("Offer 7", StringComparison.Ordinal)));
    }

    /// <summary>The bar waits until no popup is open.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnOfferOpensByItselfUnlessItHasEnded(bool hasEnded)
    {
        answer = (_, _, request) => request.Answer((JObject)JValue.FromJson("""{"result":{"duration":100,"data":{"show":"once"}}}""")!);
        Describe(Sale(7));
        var offer = offers.activeOffers[0];
        new GameObject("camera").AddComponent<Camera>();
        var other = AlertPopup.Create("");
        EngineObject.Instantiate(Templates.Load<OfferBar>("Ui/OfferBar")!);
        RunSeconds(1);
        Assert.Equal(default, offer.lastShowTimeUtc);
        // Ended while the alert still holds the bar back. The reference kept above allows a check
        // that the offer was not shown afterwards.
        if (hasEnded)
            offers.EndOffer(7, 0, false);
        other.Close();
        RunSeconds(1);
        Assert.Equal(hasEnded, offer.lastShowTimeUtc == default);
    }

    /// <summary>The arrow is hidden while all offers fit on a page.</summary>
    [Theory]
    [InlineData(OfferBar.OffersPerPage, false)]
    [InlineData(OfferBar.OffersPerPage + 1, true)]
    public void AHiddenArrowLetsClicksThrough(int count, bool isClickable)
    {
        Describe([.. Enumerable.Range(1, count).Select(id => Sale(id))]);
        var camera = new GameObject("camera").AddComponent<Camera>();
        var bar = EngineObject.Instantiate(Templates.Load<OfferBar>("Ui/OfferBar")!);
        RunSeconds(1);
        // Asks which layer a click at the scroller's position would reach. On a single full page
        // it must not be the scroller's own; one more offer makes it so.
        var reached = QvInputManager.current.GetLayer(camera.WorldToScreen(bar._scroller.transform.position));
        Assert.Equal(isClickable, reached == bar._scroller.TouchLayer);
    }

    [Theory]
    [InlineData(0, "rejected")]
    [InlineData(2, "accepted")]
    public void AnExpiredOfferIsReportedUntilASaveSucceeds(int bought, string list)
    {
        Describe(Sale(7));
        var updates = 0;
        offers.onOffersUpdated.AddListener(_ => updates++);
        for (var i = 0; i < bought; i++)
            offers.activeOffers[0].OnBuy();
        offers.Step(1000);
        // The listener was added after the activation, and purchases don't call it, so the single
        // update comes from the expiry.
        Assert.Equal(("", 1, OfferStatus.Ended), (Active(), updates, offers.CheckOffer(7)));
        Assert.NotEqual(default, offers.lastOfferEndedTimeUtc);
        var told = offers.DumpSave(out var first)!.ToJson();
        // An offer that ends without a purchase is listed as rejected with amount 0, one bought
        // twice as accepted with amount 2.
        Assert.Equal($$$"""{"{{{list}}}":[{"id":7,"amount":{{{bought}}}}]}""", told);
        Assert.Equal(told, offers.DumpSave(out var second)!.ToJson());
        // A newer dump has been taken since, so clearing with the first token keeps the report.
        // Only the token of the latest dump clears it.
        offers.DumpClear(first);
        Assert.NotNull(offers.DumpSave(out second));
        offers.DumpClear(second);
        Assert.Null(offers.DumpSave(out _));
        offers.DumpRecover(JValue.FromJson(told));
        Assert.Equal(told, offers.DumpSave(out _)!.ToJson());
        offers.EndOffer(0, 1, true);
        // Reading null also drops the report that was just recovered, so nothing is left to tell.
        offers.ReadJson(null, Clock.utcNow);
        Assert.Null(offers.DumpSave(out _));
    }

    [Fact]
    public void AnOfferThatTheServerAcceptedIsRemoved()
    {
        Describe(Sale(7), Sale(8));
        Finish("accepted", 7);
        offers.Step(0.1f);
        Assert.Equal(("8", OfferStatus.Accepted), (Active(), offers.CheckOffer(7)));
        // The server itself announced the acceptance, so there is nothing to report back.
        Assert.Null(offers.DumpSave(out _));
    }

    [Fact]
    public void TheCountdownOfAnOfferPausesWhileTheGameIsClosed()
    {
        Describe(Sale(7, ""","promo":"spring" """));
        ((TestSale)offers.activeOffers[0]).showMode = OfferShowMode.Daily;
        var record = new JObject();
        offers.WriteJson(record);
        var written = Clock.utcNow;
        // An entry of unknown type must be skipped on reading, which Assert.Single confirms.
        record.Array("activeOffers")!.Add(new JObject { ["id"] = 9, ["type"] = "unheard" });
        offers.ReadJson(record, written);
        var sale = Assert.Single(offers.activeOffers);
        Assert.Equal(100, sale.secondsLeft!.Value, 1d);
        Assert.Equal(("spring", OfferShowMode.Daily, default), (sale.promo, sale.showMode, sale.lastShowTimeUtc));
        // The second argument is the time of reading. At the time of writing 100 seconds were
        // left, give or take one; a day later the offer counts as expired.
        offers.ReadJson(record, written.AddDays(1));
        Assert.True(offers.activeOffers[0].isExpired);
    }

    [Fact]
    public void ASignOutEndsTheSearchForOffers()
    {
        PendingCall? waiting = null;
        answer = (_, _, request) => waiting = request;
        Describe(Sale(7));
        Finish(player.Logout(RemoveMode.None));
        // The request was held back until the logout had finished. Its late answer would otherwise
        // start offer 7.
        waiting!.Answer(new JObject { ["result"] = new JObject { ["duration"] = 100 } });
        Run(5);
        Assert.Equal("", Active());
    }
}
