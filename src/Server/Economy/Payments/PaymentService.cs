using System.Security.Cryptography;
using System.Text;

namespace Hexbanner.Server;

/// <summary>
/// The payment service: lists the products, and delivers the goods of purchases in the store. Its requests are signed and have
/// their own URL.
/// </summary>
internal static class PaymentService
{
    /// <summary>The prefix of its URL, before the project id.</summary>
    public const string Path = "pay/";

    /// <summary>Seconds for which clients can cache the list of products.</summary>
    private const int CacheSeconds = 600;

    private const int Busy = 1;
    private const int Incorrect = 2;
    private const int Rejected = 3;

    public static JObject Fail(Refusal refusal) => Fail(refusal.Code == Refusal.ServerError ? Busy : Incorrect);

    /// <summary>Nothing was delivered: the store keeps the purchase, and the client reports it again.</summary>
    private static JObject Fail(int problem) =>
        new() { ["error_code"] = "1", ["success"] = false, ["finished"] = false, ["problem"] = problem };

    /// <summary>The reply to a request that isn't <see cref="IsGenuine">genuine</see>.</summary>
    public static JObject Reject() => Fail(Rejected);

    /// <summary>Answers a genuine request.</summary>
    public static JObject Answer(GameServer server, Form form, string address) => form.Texts.GetValueOrDefault("action") switch
    {
        "prepare" => Prepare(new Call(server, form, Sessions.Find(server, form), address)),
        "purchase" => Purchase(new Call(server, form, null, address)),
        _ => Fail(Incorrect),
    };

    /// <summary>Whether a client of this server has signed the request.</summary>
    public static bool IsGenuine(Secrets secrets, string project, Form form) => project == secrets.PaysProject && IsSigned(secrets, form);

    private static JObject Prepare(Call call)
    {
        var products = Products.All(call).ToList();
        var reply = new JObject
        {
            ["error_code"] = "0",
            ["cache"] = CacheSeconds,
            ["billing"] = true,
            ["uid"] = FindUid(call),
            ["items_count"] = products.Count,
        };
        foreach (var (index, product) in products.Index())
            reply[$"item_{index}"] = $"{product.Id}|{product.StoreId}|{product.Base}|{product.Bonus}";
        return reply;
    }

    /// <summary>Delivers a purchase. A repeated report gets the same reply but no second delivery.</summary>
    private static JObject Purchase(Call request)
    {
        var buyer = request.Db.Number("select coalesce((select account from payer where uid = ?1), 0)", request.Text("uid", 100));
        if (Account.Find(request.Server, buyer) is not { } account)
            return Fail(Incorrect);
        var call = request.For(account);
        var receipt = call.Json<JObject>("purchase");
        if (receipt.String("productId") != call.Text("product") || receipt.String("purchaseToken") is not { Length: >= 16 and <= 100 } token)
            return Fail(Incorrect);
        var known = call.Db.First("select id, account from payment where token = ?1", row => (Id: row.GetInt64(0), Buyer: row.GetInt64(1)), token);
        if (known.Id != 0)
            return known.Buyer == account.Id ? Finish(Payments.MakeOrderId(known.Id)) : Fail(Rejected);
        return Products.FindInStore(call, call.Text("product")) is { } product && Payments.Deliver(call, product, token) is { } order
            ? Finish(order)
            : Fail(Incorrect);
    }

    private static JObject Finish(string order) =>
        new() { ["error_code"] = "0", ["success"] = true, ["finished"] = true, ["order_id"] = order, ["problem"] = 0 };

    private static string FindUid(Call call)
    {
        call.Db.Run(
            "insert into payer (account, uid) values (?1, ?2) on conflict do nothing",
            call.Account.Id, RandomNumberGenerator.GetHexString(32, lowercase: true));
        return call.Db.Text("select uid from payer where account = ?1", call.Account.Id)!;
    }

    /// <summary>Checks "sig": the MD5 hash of the project id, all other fields sorted by name, and the secret.</summary>
    private static bool IsSigned(Secrets secrets, Form form)
    {
        var text = new StringBuilder(secrets.PaysProject);
        foreach (var (name, value) in form.Texts.Where(field => field.Key != "sig").OrderBy(field => field.Key, StringComparer.Ordinal))
            text.Append(name).Append('=').Append(value);
        var expected = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text.Append(secrets.PaysSecret).ToString())));
        return CryptographicOperations.FixedTimeEquals(
            Encoding.UTF8.GetBytes(expected), Encoding.UTF8.GetBytes(form.Texts.GetValueOrDefault("sig") ?? ""));
    }
}
