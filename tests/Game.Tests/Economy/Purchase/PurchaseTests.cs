using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>From the practice store to the goods, through the real payment service.</summary>
public sealed class PurchaseTests : OnlineTest
{
    private const string Product = "hexbanner.diamonds_2";
    private const int DiamondsInIt = 33;

    private int diamondsBefore;

    public PurchaseTests() => StartScreen();

    private string payments => "pay/" + server!.Secrets.PaysProject;

    private static void StartScreen() => new GameObject("camera").AddComponent<Camera>();

    private static IapShowcase LoadShowcase()
    {
        var showcase = IapManager.GetShowcase();
        Assert.True(HeadlessHost.RunUntil(() => showcase.IsLoaded));
        return showcase;
    }

    private IapPurchase Buy(bool yes = true, int offer = 0)
    {
        diamondsBefore = player.diamonds;
        var purchase = IapManager.Purchase(LoadShowcase(), Product, offer);
        HeadlessHost.RunSeconds(0.5f);
        Prompts.Answer(yes);
        return purchase;
    }

    private static IapPurchase Finish(IapPurchase purchase)
    {
        Assert.True(HeadlessHost.RunUntil(() => purchase.IsCompleted));
        return purchase;
    }

    [Fact]
    public void AProductBringsWhatTheShowcaseSays()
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
    public void WhoSaysNoPaysNothing()
    {
        Begin();
        var purchase = Finish(Buy(yes: false));
        Assert.Equal(IapPurchaseResult.UserCanceled, purchase.Result);
        Assert.Equal(diamondsBefore, player.diamonds);
        Assert.Equal(IapPurchaseResult.Completed, Finish(Buy()).Result);
    }

    /// <summary>Whichever message is lost, and wherever the game or the server ends, the goods come once.</summary>
    [Theory]
    [InlineData("purchase", Fault.LoseRequest, false)]
    [InlineData("purchase", Fault.LoseRequest, true)]
    [InlineData("purchase", Fault.LoseReply, false)]
    [InlineData("purchase", Fault.LoseReply, true)]
    [InlineData("purchase", Fault.Silence, true)]
    [InlineData("purchase", Fault.Twice, true)]
    [InlineData("purchase", Fault.Late, true)]
    [InlineData("getParcels", Fault.LoseReply, false)]
    [InlineData("getParcels", Fault.LoseReply, true)]
    [InlineData("save", Fault.LoseRequest, true)]
    [InlineData("save", Fault.LoseReply, false)]
    [InlineData("save", Fault.LoseReply, true)]
    public void AnInterruptedPurchaseArrivesOnce(string action, Fault fault, bool endsGame)
    {
        Begin();
        LoadShowcase();
        wire.Next(action == "purchase" ? payments : action, fault);
        Buy();
        if (endsGame)
        {
            Restart();
            StartScreen();
        }
        CheckArrival();
    }

    [Fact]
    public void APurchaseSurvivesTheEndOfTheServer()
    {
        Begin();
        LoadShowcase();
        StopServer();
        Assert.Equal(IapPurchaseResult.Error, Finish(Buy()).Result);
        RestartServer();
        CheckArrival();
    }

    private void CheckArrival()
    {
        for (var visit = 0; visit < 3; visit++)
        {
            IapManager.Activate();
            HeadlessHost.RunSeconds(20);
            player.CheckParcels(false);
            HeadlessHost.RunSeconds(5);
            foreach (var news in EngineObject.FindObjectsOfType<AlertPopup>())
                news.Close();
        }
        Assert.Equal(diamondsBefore + DiamondsInIt, player.diamonds);
        Save();
        Assert.Equal((1, DiamondsInIt), (player.cache.purchases, player.cache.purchasedDiamonds));
        // The store has forgotten it, so it sells the product again.
        Assert.Equal(IapPurchaseResult.Completed, Finish(Buy()).Result);
    }
}
