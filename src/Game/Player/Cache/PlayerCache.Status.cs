/*
 * Holds the account's state as properties, with sub-caches for offers, events, announcements, the
 * clan and the server's variables. StatusToJson turns this state into a record, which ToJson
 * stores on the device and StatusFromJson keeps as the way back when reading fails. An amount of 0
 * or a default date is left out of that record. Since reading keeps the present value for a
 * missing key, StatusReset has to run before the record can bring such a value back. A key must be
 * spelled alike in the writing here and in the reading.
 */
namespace Hexbanner;

/// <summary>The account as the server sees it.</summary>
public sealed partial class PlayerCache
{
    public string? userId { get; set; }

    /// <summary>The number of the account's <see cref="RegisterProvider"/>; 0 for a guest.</summary>
    public int registerType { get; set; }

    public int reservedLogin { get; set; }
    public string? name { get; set; }
    public DateTime registerTimeUtc { get; set; }
    public DateTime newGameTimeUtc { get; set; }
    public bool isRegistered { get; set; }
    public int rating { get; set; }
    public int goldChestFree { get; set; }
    public bool buyingGoldDirectly { get; set; }
    public int buyingGoldDirectlyBase { get; set; }
    public int buyingGoldDirectlyStep { get; set; }
    public int eventmainId { get; set; }
    public int blessPoints { get; set; }
    public float diamondToBlessing { get; set; }
    public int goldLevelUpBase { get; set; }
    public int goldLevelUpStep { get; set; }
    public int deleteAccountTimer { get; set; }
    public bool eventMainAvailable { get; set; }
    public bool seasonInit { get; set; }
    public bool hasReserveEmail { get; set; }
    public string userEmail { get; set; } = "";
    /// <summary>
    /// StatusToJson writes neither this nor sandCompleteDate. The stored record therefore doesn't
    /// bring them back, and StatusFromJson puts both aside before it reads.
    /// </summary>
    public string? volcanoCompleteDate { get; set; }
    public string? sandCompleteDate { get; set; }
    public int purchases { get; set; }
    public int purchasedDiamonds { get; set; }
    public int paymentMin { get; set; }
    public int paymentMax { get; set; }
    public int paymentTotal { get; set; }
    public int recentPayment { get; set; }
    public int recentPaymentTotal { get; set; }
    public JObject? creatureDiamondsStore { get; set; } = new();

    /// <summary>How often each message of the server was shown: {"id", "shows"}.</summary>
    public JArray? activeRemoteMessages { get; set; } = new();

    public OffersCache offers { get; } = new();
    public EventsCache events { get; } = new();
    public InformingCache informing { get; } = new();
    public ClansCache clans { get; } = new();
    public PlayerCacheVars vars { get; } = new();

    /// <summary>
    /// Also runs inside StatusFromJson before the known state is read again. The login data and the
    /// attribution aren't touched; Reset clears those separately.
    /// </summary>
    public void StatusReset()
    {
        userId = null;
        name = null;
        creatureDiamondsStore = null;
        volcanoCompleteDate = null;
        sandCompleteDate = null;
        registerTimeUtc = default;
        newGameTimeUtc = default;
        userEmail = "";
        registerType = 0;
        reservedLogin = 0;
        rating = 0;
        eventmainId = 0;
        blessPoints = 0;
        isRegistered = false;
        goldChestFree = 0;
        goldLevelUpBase = 0;
        goldLevelUpStep = 0;
        diamondToBlessing = 0;
        buyingGoldDirectly = false;
        buyingGoldDirectlyBase = 0;
        buyingGoldDirectlyStep = 0;
        purchases = 0;
        purchasedDiamonds = 0;
        paymentMin = 0;
        paymentMax = 0;
        paymentTotal = 0;
        recentPayment = 0;
        recentPaymentTotal = 0;
        // Empty rather than null, because RefreshActiveMessage returns at once on null and would
        // no longer count what was shown.
        activeRemoteMessages = new JArray();
        // Without raw variables nothing received from the server for the former account is left to
        // look up.
        vars.raw = null;
        offers.Reset();
        events.Reset();
        informing.Reset();
        clans.Reset();
    }

    private JObject StatusToJson()
    {
        var status = new JObject
        {
            ["userId"] = userId,
            ["registration"] = registerType,
            ["reservedLogin"] = reservedLogin,
            ["name"] = name,
            ["rating"] = rating,
        };
        WritePayments(status);
        // Read accepts a date only if its ticks are above 0, so a default date carries nothing
        // worth writing.
        if (newGameTimeUtc != default)
            status["newGameTime"] = newGameTimeUtc;
        if (registerTimeUtc != default)
            status["registrationTime"] = registerTimeUtc;
        WriteTerms(status);
        status["offers"] = offers.ToJson();
        status["events"] = events.ToJson();
        status["informing"] = informing.ToJson();
        status["clans"] = clans.ToJson();
        status["vars"] = vars.raw;
        // Left out when null: ReadCaches replaces the store whenever the key is present, and a
        // missing key keeps the null that StatusReset has set.
        if (creatureDiamondsStore is not null)
            status["creatureDiamondsStore"] = creatureDiamondsStore;
        if (activeRemoteMessages is not null)
            status["activeRemoteMessages"] = activeRemoteMessages;
        return status;
    }

    /// <summary>
    /// Skips amounts of 0. If purchases was 0 and a failing status has set it to 3, the record has
    /// no such key, and only the StatusReset before the second reading brings the 0 back.
    /// </summary>
    private void WritePayments(JObject status)
    {
        foreach (var (key, amount) in new (string, int)[]
        {
            ("purchases", purchases), ("purchasedDiamonds", purchasedDiamonds), ("paymentMin", paymentMin),
            ("recentPayment", recentPayment), ("recentPaymentTotal", recentPaymentTotal),
            ("paymentMax", paymentMax), ("paymentTotal", paymentTotal),
        })
            if (amount != 0)
                status[key] = amount;
    }

    /// <summary>
    /// Writes 0 and false too, unlike the payments, so that reading the record back replaces
    /// whatever these properties hold by then.
    /// </summary>
    private void WriteTerms(JObject status)
    {
        status["isRegistered"] = isRegistered;
        status["goldChestFree"] = goldChestFree;
        status["buyingGoldDirectly"] = buyingGoldDirectly;
        status["buyingGoldDirectlyBase"] = buyingGoldDirectlyBase;
        status["buyingGoldDirectlyStep"] = buyingGoldDirectlyStep;
        status["deleteAccountTimer"] = deleteAccountTimer;
        status["eventmainId"] = eventmainId;
        status["blessPoints"] = blessPoints;
        status["diamondToBlessing"] = diamondToBlessing;
        status["goldLevelUpBase"] = goldLevelUpBase;
        status["goldLevelUpStep"] = goldLevelUpStep;
        status["eventMainAvailable"] = eventMainAvailable;
        status["seasonInit"] = seasonInit;
        status["reserveEmail"] = hasReserveEmail;
        status["userEmail"] = userEmail;
    }
}
