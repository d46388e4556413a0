/*
 * Reads a status into the cache, step by step, and returns to the former state if a step throws.
 * Most readers pass the present value as the fallback, so a partial status changes just the keys
 * it contains. The order in Read matters: the identity comes first, because a new user empties the
 * list of announcements that ReadCaches may then fill. The consequences of a changed account come
 * last, when the cache already describes the new one. The same path serves the server's statuses,
 * the record stored on the device and the way back after an error.
 */
namespace Hexbanner;

public sealed partial class PlayerCache
{
    /// <summary>
    /// Applies a status of the server completely or, on an error, not at all. An update contains only what has changed. Keys that
    /// a complete status leaves out keep their values as well, except for the variables.
    /// </summary>
    /// <exception cref="InvalidCastException">A value has an unexpected type.</exception>
    public void StatusFromJson(JObject? status, bool update)
    {
        if (status is null)
            return;
        // The two dates and the clan news are kept beside the record because StatusToJson doesn't
        // contain them.
        var (known, volcano, sand, news) = (StatusToJson(), volcanoCompleteDate, sandCompleteDate, clans.news);
        try
        {
            Read(status, update);
        }
        catch
        {
            // The failed reading may have changed some properties already. Resetting first matters
            // because the record omits zero amounts and default dates, which would otherwise keep
            // the half-read values.
            StatusReset();
            Read(known, update: false);
            volcanoCompleteDate = volcano;
            sandCompleteDate = sand;
            // Has to follow Read: after the reset a known user id counts as a change of account,
            // and that forgets the news.
            clans.news = news;
            throw;
        }
    }

    private void Read(JObject status, bool update)
    {
        // Taken before ReadIdentity overwrites it, as the providers are told the type they come
        // from.
        var oldType = registerType;
        var isOtherAccount = ReadIdentity(status);
        ReadTerms(status);
        ReadPayments(status);
        // A missing or zero date keeps the known one, so a status can't erase it.
        registerTimeUtc = status.DateTimeUtc("registrationTime") is { Ticks: > 0 } registered ? registered : registerTimeUtc;
        newGameTimeUtc = status.DateTimeUtc("newGameTime") is { Ticks: > 0 } begun ? begun : newGameTimeUtc;
        ReadCaches(status, update);
        ReadDeveloperSettings(status);
        ReadVariables(status, update);
        if (!isOtherAccount)
            return;
        // ReadCaches compares the clan with that of the former account. A clan id going from 7 to
        // 0 yields "ClanMembership.Lost", which would be wrong news for someone who has just
        // switched accounts.
        clans.ForgetNews();
        foreach (var provider in RegisterProvider.allProviders)
            provider.RegistrationUpdated(oldType, status.Int("registration"), this);
        // Loading the stored record and restoring after an error pass false, so neither is tracked
        // as a registration.
        if (update)
            PlatformExtrasManager.TrackRegister();
    }

    /// <summary>Whether the status belongs to another account than the one before.</summary>
    private bool ReadIdentity(JObject status)
    {
        var (oldUser, oldType) = (userId, registerType);
        userId = Text(status, "userId", userId);
        registerType = status.Int("registration", registerType);
        // Another player hasn't read the announcements yet.
        if (userId != oldUser)
            activeRemoteMessages = new JArray();
        // A guest who registers can keep his user id while the type leaves 0. That counts as a
        // change here, but the announcements he has seen stay counted.
        return userId != oldUser || registerType != oldType;
    }

    private void ReadTerms(JObject status)
    {
        reservedLogin = status.Int("reservedLogin", reservedLogin);
        name = Text(status, "name", name);
        isRegistered = Flag(status, "isRegistered", isRegistered);
        goldChestFree = status.Int("goldChestFree", goldChestFree);
        deleteAccountTimer = status.Int("deleteAccountTimer", deleteAccountTimer);
        buyingGoldDirectly = Flag(status, "buyingGoldDirectly", buyingGoldDirectly);
        eventMainAvailable = Flag(status, "eventMainAvailable", eventMainAvailable);
        seasonInit = Flag(status, "seasonInit", seasonInit);
        hasReserveEmail = Flag(status, "reserveEmail", hasReserveEmail);
        buyingGoldDirectlyBase = status.Int("buyingGoldDirectlyBase", buyingGoldDirectlyBase);
        buyingGoldDirectlyStep = status.Int("buyingGoldDirectlyStep", buyingGoldDirectlyStep);
        eventmainId = status.Int("eventmainId", eventmainId);
        blessPoints = status.Int("blessPoints", blessPoints);
        diamondToBlessing = status.Float("diamondToBlessing", diamondToBlessing);
        goldLevelUpBase = status.Int("goldLevelUpBase", goldLevelUpBase);
        goldLevelUpStep = status.Int("goldLevelUpStep", goldLevelUpStep);
        volcanoCompleteDate = Text(status, "volcanoCompleteDate", volcanoCompleteDate);
        sandCompleteDate = Text(status, "sandCompleteDate", sandCompleteDate);
        // Text gives null for an empty string, but this property is never null.
        userEmail = Text(status, "userEmail", userEmail) ?? "";
        rating = status.Int("rating", rating);
    }

    private void ReadPayments(JObject status)
    {
        purchases = status.Int("purchases", purchases);
        purchasedDiamonds = status.Int("purchasedDiamonds", purchasedDiamonds);
        paymentMin = status.Int("paymentMin", paymentMin);
        paymentMax = status.Int("paymentMax", paymentMax);
        paymentTotal = status.Int("paymentTotal", paymentTotal);
        recentPayment = status.Int("recentPayment", recentPayment);
        recentPaymentTotal = status.Int("recentPaymentTotal", recentPaymentTotal);
    }

    /// <summary>
    /// A sub-cache whose object is missing stays as it is.
    /// </summary>
    private void ReadCaches(JObject status, bool update)
    {
        if (status.Object("offers") is { } newOffers)
            offers.ReadJson(newOffers);
        if (status.Object("events") is { } newEvents)
            events.ReadJson(newEvents, update);
        if (status.Object("informing") is { } newInforming)
            informing.ReadJson(newInforming, update);
        if (status.Object("clans") is { } newClans)
            clans.ReadJson(newClans, update);
        // Tests for the key, not for null, so that a present key can also set the store to null.
        if (status.ContainsKey("creatureDiamondsStore"))
            creatureDiamondsStore = status.Object("creatureDiamondsStore");
        if (status.ContainsKey("activeRemoteMessages"))
            activeRemoteMessages = status.Array("activeRemoteMessages");
    }

    private static void ReadDeveloperSettings(JObject status)
    {
        if (status.Value("developerServerKeys") is JString keys)
            GameServerConfig.SetServerKeys(keys.ToString());
        // Without a boolean the mode stays as it is. StatusToJson writes neither developer key, so
        // reading a stored record doesn't change these settings.
        if (status.Value("developerEnabled") is not JNumber.BoolNumber isDeveloper)
            return;
        if (isDeveloper.ToBool())
            Preferences.SetInt(GameConfig.DeveloperMode, 1);
        else
        {
            Preferences.Delete(GameConfig.DeveloperMode);
            // Runs after the keys were set above, so a status that brings keys but disables the
            // mode ends with null keys.
            GameConfig.SetServer(null);
            GameServerConfig.SetServerKeys(null);
        }
        Preferences.Save();
    }

    private void ReadVariables(JObject status, bool update)
    {
        // A complete status replaces the variables, so those it no longer mentions disappear, even
        // if it has none at all.
        if (!update)
            vars.raw = null;
        // Merges into a new object, so the old raw object, which the record for the way back may
        // refer to, isn't the target.
        if (status.Value("vars") is JObject received)
            vars.raw = new JObject().AppendExtra(vars.raw).AppendExtra(VariableSchemas.Filter(received));
    }

    /// <summary>Null for an empty string.</summary>
    private static string? Text(JObject status, string key, string? known) =>
        !status.TryGetValue(key, out var value) ? known : value.String() is { Length: > 0 } text ? text : null;

    private static bool Flag(JObject status, string key, bool known) =>
        status.TryGetValue(key, out var value) ? value.Bool() : known;
}
