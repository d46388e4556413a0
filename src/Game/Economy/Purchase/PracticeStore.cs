/*
 * Answers billing calls from a JSON catalogue and the saved book of PracticeStoreState. Answer
 * keeps each result under a new id and sends that id to the billing manager's receiver a frame
 * later; GetResult then hands the result out. PurchaseProduct runs Sell, which checks, asks, saves
 * and then answers with a purchase or an error code. The book is read anew for each operation, and
 * a sale stays in it until ConsumePurchase removes it, so RecoverPurchases can still report it
 * after a restart.
 */
using System.Collections;
using System.Security.Cryptography;
using System.Text;

namespace Hexbanner;

/// <summary>
/// The store on a desktop, where no real store can be reached and no real money is paid. It asks like a real one, takes the price
/// from a daily allowance of play money, and keeps purchases until they are consumed.
/// </summary>
internal sealed class PracticeStore : IBillingPlugin
{
    private const string Catalogue = "server/products.json";
    private const string MessagePrefix = "_QvGoogleBilling_Callback_";

    /// <summary>Seconds before the dialogue opens, so that the game's loading popup is behind it.</summary>
    private const float OpeningSeconds = 0.4f;

    // Error codes of real stores.
    private const int UserCanceled = 1;
    private const int Unavailable = 4;
    private const int AlreadyOwned = 7;

    private readonly Component host;
    /// <summary>
    /// Read once, when the store is created. Null, when there is no catalogue or its root isn't an
    /// object, turns purchases off.
    /// </summary>
    private readonly JObject? products = ReadCatalogue();
    private readonly Dictionary<string, JValue> results = [];
    private int lastId;

    public PracticeStore(Component host) => this.host = host;

    public bool CanMakePurchases() => products is not null;

    /// <summary>
    /// Ids that the catalogue doesn't have are left out: three ids with one unknown give two
    /// products.
    /// </summary>
    public string RequestProducts(string[] productIds) =>
        Answer("RequestProducts", productIds.Select(FindProduct).OfType<JObject>().Select(product => (JValue)new JObject
        {
            ["productId"] = product.String("storeId"),
            ["title"] = GetTitle(product),
            ["priceText"] = WriteCoins(product.Int("price")),
            ["priceValue"] = product.Double("price"),
        }).ToJArray());

    public void PurchaseProduct(string productId) => host.StartCoroutine(Sell(productId));

    public void RecoverPurchases() => Answer("RecoverPurchases", new JObject
    {
        ["data"] = PracticeStoreState.Open(products).sales.Where(IsOwn)
            .Select(sale => (JValue)Describe(sale, isRecovered: true)).ToJArray(),
    });

    /// <summary>
    /// An unknown or already consumed token removes nothing, and the file isn't written. Once its
    /// sale is gone, the player can buy the product again.
    /// </summary>
    public void ConsumePurchase(string purchaseToken)
    {
        var book = PracticeStoreState.Open(products);
        if (book.sales.RemoveAll(sale => sale.token == purchaseToken) > 0)
            book.Save();
    }

    /// <summary>
    /// Removes the result as well, so a second call with the same id gives null.
    /// </summary>
    public JValue? GetResult(string notificationId) => results.Remove(notificationId, out var result) ? result : null;

    private IEnumerator Sell(string productId)
    {
        if (FindProduct(productId) is not { } product)
        {
            Refuse(Unavailable);
            yield break;
        }
        yield return new WaitUnscaledSeconds(OpeningSeconds);
        var book = PracticeStoreState.Open(products);
        if (book.sales.Exists(sale => sale.productId == productId && IsOwn(sale)))
        {
            Refuse(AlreadyOwned);
            yield break;
        }
        var price = product.Int("price");
        // A price equal to the balance passes: 100 coins pay for 100 and leave 0.
        if (price > book.coins)
        {
            yield return Utilities.WaitForPopup(AlertPopup.Create(Localization.GetMessageFormat(
                "PracticeStore.TooPoor", GetTitle(product), WriteCoins(price), WriteCoins(book.coins))));
            Refuse(UserCanceled);
            yield break;
        }
        var prompt = PromptPopup.Create(Localization.GetMessageFormat(
            "PracticeStore.Question", GetTitle(product), WriteCoins(price), WriteCoins(book.coins)), 1.2f, 1.2f);
        prompt.title = Localization.GetMessage("PracticeStore.Title");
        yield return prompt.WaitForResult();
        if (prompt.result != PromptPopupResult.Yes)
        {
            Refuse(UserCanceled);
            yield break;
        }
        // The payment and the purchase are saved together, so that the goods are delivered even if the game ends now.
        book = PracticeStoreState.Open(products);
        // The book was opened again because the file may have changed while the question was on
        // screen. ConsumePurchase later finds this sale by its token.
        var sale = new PracticeSale(productId, RandomNumberGenerator.GetHexString(32, lowercase: true), Player.current.userId);
        book.coins -= price;
        book.sales.Add(sale);
        // If saving fails, the lower balance and the sale exist only in this local book, which is
        // dropped, so nothing has been paid.
        if (book.Save())
            Answer("PurchaseProduct", Describe(sale, isRecovered: false));
        else
            Refuse(Unavailable);
    }

    [Example("practice-store")]
    private static void Show()
    {
        ExampleGround.Show();
        GooglePlayBillingManager.current.Purchase("hexbanner.diamonds_3");
    }

    private void Refuse(int errorCode) => Answer("PurchaseProductError", new JObject { ["errorCode"] = errorCode });

    /// <summary>Several players can use this device.</summary>
    private static bool IsOwn(PracticeSale sale) => sale.userId == Player.current.userId;

    private static JObject Describe(PracticeSale sale, bool isRecovered)
    {
        var detail = new JObject { ["productId"] = sale.productId, ["purchaseToken"] = sale.token };
        // The practice store has no signature.
        var purchase = new JObject { ["data"] = detail.ToJson(), ["signature"] = "" };
        // Added after the data was written as text, so the flag is in the detail but not in the
        // data string.
        detail["isRecoveredPurchase"] = isRecovered;
        purchase["detail"] = detail;
        return purchase;
    }

    private string Answer(string message, JValue result)
    {
        // One counter serves all messages, so ids don't repeat: RequestProducts-1 can be followed
        // by PurchaseProduct-2.
        var id = $"{message}-{++lastId}";
        results[id] = result;
        host.StartCoroutine(Deliver(message, id));
        return id;
    }

    private static IEnumerator Deliver(string message, string id)
    {
        // Without this frame the message could arrive before RequestProducts has returned the id
        // to its caller.
        yield return null;
        NativePluginManager.Deliver(GooglePlayBillingManager.Receiver, MessagePrefix + message, id);
    }

    private JObject? FindProduct(string storeId) =>
        products.Array("products")?.FirstOrDefault(product => product.String("storeId") == storeId) as JObject;

    /// <summary>
    /// A base of 100 and a bonus of 20 give a title of 120 diamonds. With a sum of 0 the title is
    /// the text for the catalogue's own id.
    /// </summary>
    private static string GetTitle(JObject product)
    {
        var diamonds = product.Int("base") + product.Int("bonus");
        return diamonds > 0
            ? new GameCost(GameCurrency.Diamonds, diamonds).ToString()
            : Localization.GetMessage("PracticeStore." + product.String("id"));
    }

    private static string WriteCoins(int coins) => Localization.GetMessageFormat("PracticeStore.Coins", coins);

    private static JObject? ReadCatalogue() =>
        ContentFolders.Find(Catalogue) is { } path ? JValue.FromJson(File.ReadAllText(path, Encoding.UTF8)) as JObject : null;
}
