using System.Reflection;
using System.Text.RegularExpressions;
using Hexbanner.Server;
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>
/// Buys everything by clicks, with the real server, while each step of the purchase can fail. After a failure the player presses
/// the same button again.
/// </summary>
public sealed class PurchaseClickTests : PurchaseTable
{
    public enum Case { Success, NoMoney, OrderRefused, OrderLost, OrderReplyLost, SaveRefused, SaveLost, SaveReplyLost }

    private const string Order = "reserveExchangeOperation";

    /// <summary>Keys of the save document that change all the time.</summary>
    private static readonly string[] restless = ["logCounter", "timestampUtc", "variables.saveNumber"];

    /// <summary>Keys with goods and the totals of what was earned and spent. These also grow when the player gets a price back.</summary>
    private static readonly List<string> goodsKeys =
        ["gold", "allEarned", "allSpend", "diamonds", "itemResources", "unitsAvailable", "items"];

    /// <summary>Numbers with a fraction are timers.</summary>
    private static readonly Regex timers = new(@"\d+\.\d+(E-\d+)?");

    private static readonly Regex countdowns = new(@"\d+[dhms]( \d+[hms])*");

    /// <summary>What has opened since the last press: texts, or the names of other popups.</summary>
    private readonly List<string> shown = [];

    /// <summary>The messages among them.</summary>
    private readonly List<string> told = [];

    private int type;
    private Purchase purchase = null!;

    // The state before the first press.
    private long orders, count;
    private string goods = "";

    private Popup? screen;

    /// <summary>The price on the button, and what the player had in this currency when he pressed it last.</summary>
    private GameCost price;
    private int money;

    /// <summary>The popups behind the screen.</summary>
    private List<Popup> background = [];

    public static TheoryData<string, Case> cases
    {
        get
        {
            var data = new TheoryData<string, Case>();
            foreach (var (name, row) in rows)
                foreach (var happens in row.Terms.Type == Local ? [Case.Success, Case.NoMoney] : Enum.GetValues<Case>())
                    data.Add(name, happens);
            return data;
        }
    }

    [Fact]
    public void EachTypeOfOperationIsInTheTable() => Assert.Equal(
        typeof(ExchangeOperation).Assembly.GetTypes()
            .Select(kind => kind.GetCustomAttribute<OperationTypeAttribute>()?.type).OfType<int>().Order(),
        rows.Values.Select(row => row.Terms.Type).Where(type => type != Local).Distinct().Order());

    [Theory]
    [MemberData(nameof(cases))]
    public void WhatIsPaidForArrivesOnceAndSaysSo(string name, Case happens)
    {
        BeginRich();
        var (terms, prepare) = rows[name];
        (type, purchase) = (terms.Type, (Purchase)prepare.Invoke(this, null)!);
        if (happens == Case.NoMoney)
        {
            player.SpendGold(player.gold);
            player.SpendDiamonds(player.diamonds, "", "");
        }
        SaveAll();
        Open();
        SaveAll();
        (orders, count, goods) = (CountOrders(type), purchase.Count(), Goods.Describe(player));

        Fail(happens, terms.OrdersBefore);
        PressFirst(happens);
        var isSoldHere = type == Local || (terms.IsSoldOffline && isBought && CountOrders(type) == orders);
        if (happens is Case.OrderLost or Case.OrderReplyLost)
            network.Repair();
        // Some things cost more than a pack of diamonds, or gold.
        if (happens == Case.NoMoney && !isBought)
            BeRich();
        // While saves fail, nothing more must be paid.
        if (!isBought)
            Press();
        network.Repair();
        Assert.True(HeadlessHost.RunUntil(() => player._exchangeOperations.Count == 0), "The purchase isn't completed.");
        Answer();
        // What must happen at once was withdrawn. The player was told so, and tries it again.
        if (!isBought)
            Press();

        Assert.Equal(1, purchase.Count() - count);
        if (!terms.IsOnlyForNow)
            Assert.Equal(isSoldHere ? 0 : 1, CountOrders(type) - orders);
        if (happens != Case.NoMoney)
            AssertPaid(isSoldHere);
        AssertSaved(isSoldHere);
        AssertShown();
    }

    [Theory]
    [InlineData(nameof(EndOfEnchantingTime))]
    [InlineData(nameof(EndOfIslandTime))]
    [InlineData(nameof(EndOfRaidTime))]
    [InlineData(nameof(RightToGiveMore))]
    [InlineData(nameof(HuntHero))]
    [InlineData(nameof(Recruits))]
    public void NothingIsPaidIfTheWaitHasEndedBeforeTheAnswer(string name)
    {
        BeginRich();
        purchase = (Purchase)rows[name].Prepare.Invoke(this, null)!;
        SaveAll();
        Open();
        var diamonds = player.diamonds;
        Click(purchase.Button(screen!)!);
        var question = WaitFor<PromptPopup>();
        Clock.Skip(TimeSpan.FromDays(1));
        Click(question.yesButton);
        Answer();
        Assert.Equal(diamonds, player.diamonds);
        Assert.DoesNotContain(Localization.GetMessage("HeroItemsEnchantPopupButton.OperationError"), told);
    }

    private bool isBought => purchase.Count() > count && player._exchangeOperations.Count == 0;

    /// <summary>The game must react, tell about a failure, and take nothing for it.</summary>
    private void PressFirst(Case happens)
    {
        var (texts, before) = (Read(screen), ListOthers());
        Press();
        Assert.True(shown.Count > 0 || screen == null || !texts.SequenceEqual(Read(screen)), "The press has no effect.");
        if (isBought || happens < Case.OrderRefused)
            return;
        Assert.True(told.Count > 0, "The player isn't told that it has failed.");
        if (happens is Case.OrderLost or Case.OrderReplyLost)
            Assert.DoesNotContain(Localization.GetMessage("HeroItemsEnchantPopupButton.OperationError"), told);
        if (player._exchangeOperations.Count > 0)
            return;
        Assert.Equal("", Goods.Compare(goods, Goods.Describe(player)));
        AssertSame(before, ListOthers());
    }

    /// <summary>Compares the player's goods with the price, and with what the server has sent.</summary>
    private void AssertPaid(bool isSoldHere)
    {
        if (isSoldHere)
        {
            if (price.value > 0)
                Assert.Equal(money - price.value, price.GetCurrentValue());
            return;
        }
        var expected = new ExpectedGoods();
        var (order, answer) = server!.Db.First(
            "select body, answer from exchange_order where type = ?1 and answer is not null order by made desc",
            row => (row.GetJson(0), row.GetJson(1)), type);
        // The server keeps only the fields that it knows.
        Assert.Empty(ExchangeOperation.Create(order)!.ToJson().Keys.Except(order.Keys));
        expected.AddPrice(order);
        expected.AddChest(answer.Array("chestResult"));
        Assert.Equal("", expected.FindWrong(Goods.ParseChange(Goods.Compare(goods, Goods.Describe(player)))));
    }

    /// <summary>Memory, save and database must be equal.</summary>
    private void AssertSaved(bool isSoldHere)
    {
        // The server only learns of such a purchase with the next important save.
        if (isSoldHere)
            player.Save(true);
        if (player.shouldSave)
            Save();
        AssertSame(List(player.WriteJson()), List(SavedPlayer.Read()));
        // The server knows that the order in its copy of the save is settled.
        var stored = ReadStoredSave();
        stored.Remove("exchangeOperations");
        AssertSame(List(player.WriteJson()), List(stored));
    }

    /// <summary>Everything in the save document but the goods.</summary>
    private static string[] ListOthers() => [.. List(player.WriteJson()).Where(entry => !goodsKeys.Exists(entry.StartsWith))];

    private static string[] List(JObject? save) =>
        [.. SavedPlayer.List(save).Where(entry => !restless.Contains(entry.Key))
            .Select(entry => $"{entry.Key} = {timers.Replace(entry.Value, "#")}")];

    private static void AssertSame(string[] expected, string[] actual)
    {
        string[] differences =
            [.. expected.Except(actual).Select(entry => "- " + entry), .. actual.Except(expected).Select(entry => "+ " + entry)];
        Assert.True(differences.Length == 0, string.Join('\n', differences));
    }

    /// <summary>After a purchase, the screen must show the same as a new one.</summary>
    private void AssertShown()
    {
        if (screen == null || !screen.isAppeared)
            return;
        var texts = Read(screen);
        CloseAll();
        Open();
        if (screen != null)
            AssertSame(texts, Read(screen));
    }

    /// <summary>All texts that can be seen on a screen.</summary>
    private static string[] Read(Popup? popup) => popup == null ? [] :
        [.. popup.GetComponentsInChildren<QvTextMesh>().Where(label => label is { isActiveAndEnabled: true, textMesh.color.a: > 0 })
            .Select(label => countdowns.Replace(label.text ?? "", "#"))];

    /// <param name="ordersBefore">Other orders that succeed before.</param>
    private void Fail(Case happens, int ordersBefore)
    {
        if (ordersBefore > 0)
            AfterNextOrder(() => Fail(happens, ordersBefore - 1));
        else if (happens == Case.OrderRefused)
            RefuseNextOrder();
        else if (happens == Case.SaveRefused)
            // As after a backup of the database was restored.
            AfterNextOrder(() => server!.Db.Run("delete from exchange_order where answer is null"));
        else if (happens > Case.NoMoney)
            network.Break(
                happens is Case.OrderLost or Case.OrderReplyLost ? Order : "save",
                happens is Case.OrderLost or Case.SaveLost ? NetworkError.LoseRequest : NetworkError.LoseReply);
    }

    private void AfterNextOrder(Action happens) => network.whenAnswered = action =>
    {
        if (action != Order)
            return;
        network.whenAnswered = null;
        happens();
    };

    private void RefuseNextOrder()
    {
        var answer = network.answer!;
        network.answer = (path, type, body) =>
        {
            if (path != "/" + Order)
                return answer(path, type, body);
            network.answer = answer;
            return (200, "application/json", """{"error": {"code": "not_available"}}"""u8.ToArray());
        };
    }

    /// <summary>Clicks on the button, opening the screen again if it has closed, and answers whatever appears.</summary>
    private void Press()
    {
        if (screen == null || !screen.isAppeared)
            Open();
        shown.Clear();
        told.Clear();
        if (screen == null || purchase.Button(screen) is not { IsEnabled: true } button)
            return;
        price = (button as PriceButton)?.price ?? default;
        money = price.GetCurrentValue();
        DoubleClick(button);
        Answer();
    }

    private void Open()
    {
        CloseAll();
        screen = purchase.Open();
        Assert.True(HeadlessHost.RunUntil(
            () => screen == null || (screen.isAppeared && EngineObject.FindObjectOfType<LoadingPopup>() == null)));
        RunSeconds(0.5f);
        background = EngineObject.FindObjectsOfType<Popup>();
    }

    /// <summary>The second click comes while a popup opens or closes.</summary>
    private static void DoubleClick(Component shown)
    {
        var pixel = PixelOf(shown);
        Click(pixel);
        RunSeconds(0.1f);
        Click(pixel);
    }

    private static void CloseAll()
    {
        EngineObject.FindObjectsOfType<Popup>().ForEach(popup => popup.Close());
        Assert.True(HeadlessHost.RunUntil(() => EngineObject.FindObjectOfType<Popup>() == null));
    }

    /// <summary>Answers everything that appears like a player who wants to buy, until only the screen is left.</summary>
    private void Answer()
    {
        for (var (quiet, looks) = (0, 0); quiet < 4; quiet++, looks++)
        {
            Assert.True(looks < 400, $"It doesn't end: {string.Join('\n', shown.TakeLast(9))}");
            RunSeconds(0.25f);
            var popup = EngineObject.FindObjectsOfType<Popup>().Except(background).MinBy(open => open.transform.position.Z);
            if (popup == null)
                continue;
            quiet = 0;
            if (!popup.isAppeared || popup is LoadingPopup { _finishOpacity.opacity: < 1 })
                continue;
            shown.Add(popup is PromptPopup question ? question.message : FindMessage(popup) ?? popup.GetType().Name);
            if (FindMessage(popup) is { } message)
                told.Add(message);
            if (FindAnswer(popup) is { } button)
                DoubleClick(button);
            else
                popup.Close();
        }
    }

    private static string? FindMessage(Popup popup) => (popup as AlertPopup)?.message ?? (popup as LoadingPopup)?._finishLabel.text;

    private static QvButtonBase? FindAnswer(Popup popup) => popup switch
    {
        PromptPopup question => question.yesButton,
        LoadingPopup loading => loading._finishButton,
        BuyDirectlyPopup shop => shop.buyButton,
        MultiplyItemSendPopup choice => choice.buttons[0],
        DiamondShopPopup shop when player.diamonds == 0 => shop.GetComponentsInChildren<DiamondShopSlot>()[^1].buyButton,
        _ => null,
    };
}
