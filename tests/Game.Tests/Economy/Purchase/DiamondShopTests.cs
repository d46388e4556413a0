/*
 * Drives the diamond shop as a player would, by tapping its buttons and answering the prompts,
 * against the test server. Begin has to come first, then Open spawns the popup and gives it time
 * to load. Simulated seconds between the steps let popups appear before the next tap looks for
 * them. The last test needs no shop and checks only how a link is written.
 */
namespace Hexbanner.Tests;

public sealed class DiamondShopTests : OnlineTest
{
    public DiamondShopTests() => new GameObject("camera").AddComponent<Camera>();

    /// <summary>
    /// The three seconds let the packs arrive, or, without a server, the shop give up and close
    /// itself.
    /// </summary>
    private static DiamondShopPopup Open()
    {
        var shop = DiamondShopPopup.SpawnDiamondShop();
        HeadlessHost.RunSeconds(3);
        return shop;
    }

    [Fact]
    public void OnePackOfDiamondsAtATimeIsBoughtByClicks()
    {
        Begin();
        var shop = Open();
        var before = player.diamonds;
        var packs = shop.GetComponentsInChildren<DiamondShopSlot>();
        // The order matters below: index 1 is the pack of 33, 4 that of 240 and 5 that of 375.
        Assert.Equal(["10", "33", "68", "115", "240", "375"], packs.Select(pack => pack.goldLabel.text));
        packs[1].buyButton.DoTap();
        // The first purchase is still open, so this tap only brings the alert that asks the player
        // to wait. The prompt answered afterwards belongs to the pack of 33.
        packs[5].buyButton.DoTap();
        HeadlessHost.RunSeconds(1);
        PopupTest.CloseAlert(Localization.GetMessage("IapOfferPopup.WaitUntil"));
        Prompts.Answer(yes: true);
        HeadlessHost.RunSeconds(4);
        EngineObject.FindObjectOfType<LoadingPopup>()!._finishButton.DoTap();
        HeadlessHost.RunSeconds(2);
        Assert.Equal((before + 33, true), (player.diamonds, player.variables.Bool("offerRegistration")));
        packs[5].buyButton.DoTap();
        HeadlessHost.RunSeconds(1);
        Prompts.Answer(yes: true);
        // Exactly 33 + 375 in sum: the refused tap on the large pack must not be made up for
        // later.
        Assert.True(HeadlessHost.RunUntil(() => player.diamonds == before + 33 + 375));
        HeadlessHost.RunSeconds(4);
        EngineObject.FindObjectOfType<LoadingPopup>()!._finishButton.DoTap();
        HeadlessHost.RunSeconds(2);
        // Three days of blessing come with the largest pack.
        EngineObject.FindObjectOfType<RewardPopup>()!.Close();
        HeadlessHost.RunSeconds(1);
        Assert.Equal(3, player.blessing.time / 86400, 0.01f);
        // The purse of play money had 40 coins.
        packs[4].buyButton.DoTap();
        HeadlessHost.RunSeconds(1);
        Assert.Contains("20 play coins", PopupTest.TakeAlert());
    }

    /// <summary>
    /// 500 diamonds are just enough for 30 days, 499 buy nothing. With 70 days left another month
    /// is refused and the diamonds stay.
    /// </summary>
    [Theory]
    [InlineData(500, 0, 30)]
    [InlineData(499, 0, 0)]
    [InlineData(500, 70, 70)]
    public void ABlessingCostsDiamondsAndHasALimit(int diamonds, int daysBefore, int daysAfter)
    {
        Begin();
        player.diamonds = diamonds;
        player.blessing.AddTime(daysBefore * 86400);
        // The second blessing slot is the month. Blessing time is kept in seconds, hence the
        // factor of 86 400 around it.
        var month = Open().GetComponentsInChildren<DiamondShopBlessingSlot>()[1];
        month.buyButton.DoTap();
        Prompts.Answer(yes: true);
        Assert.Equal(daysAfter, player.blessing.time / 86400, 0.01f);
        // More days than before mean that the purchase went through, which takes the 500 diamonds
        // down to 0; otherwise none may be missing.
        Assert.Equal(daysAfter > daysBefore ? 0 : diamonds, player.diamonds);
    }

    [Fact]
    public void TheDiamondShopClosesWithAMessageIfTheServerIsDown()
    {
        Begin();
        StopServer();
        var shop = Open();
        PopupTest.CloseAlert(Localization.GetMessage("DiamondShopPopup.PurchaseDisabled2"));
        // The variable still refers to the popup, so the comparison uses the operator of engine
        // objects, which treats a destroyed one as null.
        Assert.True(shop == null);
    }

    /// <summary>
    /// The uid joins the server's name and the player's number: "s 1" and 123 become s%201123. A
    /// promo code brings promo and status, and without one the tag is sent as action. If both are
    /// empty, the uid is left out as well.
    /// </summary>
    [Theory]
    [InlineData("A&B", "pass", 1, "https://shop.example/?uid=s%201123&promo=A%26B&status=1&adid=x%3D1")]
    [InlineData("", "pass", null, "https://shop.example/?uid=s%201123&action=pass&adid=x%3D1")]
    [InlineData("", "", null, "https://shop.example/?adid=x%3D1")]
    public void LinksToTheWebShopAreEscaped(string promo, string tag, int? status, string link)
    {
        GameConfig.server.displayName = "s 1";
        Assert.Equal(link, new IapManager.ShopLink("https://shop.example/", 123, promo, tag, status).Write("x=1"));
    }
}
