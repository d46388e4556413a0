/*
 * Decides whether the player matches the "when" object of an offer's description. CheckConditions
 * looks up each key in a static table of predicates and passes them the description, the
 * condition's value and the player; the first that fails ends the check. A description without
 * "when" passes. CheckDescription calls this inside Check, so a value whose type causes a cast
 * error skips that offer instead of stopping the refresh. The table's entries are written out or
 * built by the factory methods below it.
 */
namespace Hexbanner;

// The conditions by which the server selects the players for an offer.
public sealed partial class Offers
{
    /// <summary>
    /// The registerType that "topPaid" compares with. When the condition's value is false, the
    /// player must have some other type, and 0 counts as one.
    /// </summary>
    private const int FacebookAccount = 3;

    /// <summary>
    /// The bounds differ by key. "daysFrom" and "daysTo" compare fractional days and exclude the
    /// upper bound, while the "daysCount" keys compare whole days and include it: after 3.5 days,
    /// "daysTo" 3 fails, but "daysCountTo" 3 holds, because 3.5 is truncated to 3. The
    /// "registeredDays" keys follow the same pattern. "versionControl" fails if its text isn't a
    /// version.
    /// </summary>
    private static readonly Dictionary<string, Func<OfferInfoCache, JValue?, Player, bool>> s_offerConditions = new()
    {
        ["registered"] = (_, value, player) => player.cache.registerType != 0 == value.Bool(),
        ["allowStartFrom"] = (_, value, _) => Clock.utcNow >= value.DateTimeUtc(),
        ["allowStartTo"] = (_, value, _) => Clock.utcNow < value.DateTimeUtc(),
        ["daysFrom"] = (_, value, player) => DaysOfGame(player) >= value.Double(),
        ["daysTo"] = (_, value, player) => DaysOfGame(player) < value.Double(),
        ["daysCountFrom"] = (_, value, player) => Math.Truncate(DaysOfGame(player)) >= value.Int(),
        ["daysCountTo"] = (_, value, player) => Math.Truncate(DaysOfGame(player)) <= value.Int(),
        ["registeredDaysFrom"] = (_, value, player) => DaysOfAccount(player) >= value.Double(),
        ["registeredDaysTo"] = (_, value, player) => DaysOfAccount(player) < value.Double(),
        ["registeredDaysCountFrom"] = (_, value, player) => Math.Truncate(DaysOfAccount(player)) >= value.Double(),
        ["registeredDaysCountTo"] = (_, value, player) => Math.Truncate(DaysOfAccount(player)) <= value.Double(),
        ["ratingFrom"] = AtLeast(player => player.cache.rating),
        ["ratingTo"] = AtMost(player => player.cache.rating),
        ["levelFrom"] = AtLeast(player => player.level),
        ["levelTo"] = AtMost(player => player.level),
        ["minPaymentFrom"] = AtLeast(player => player.cache.paymentMin),
        ["minPaymentTo"] = AtMost(player => player.cache.paymentMin),
        ["maxPaymentFrom"] = AtLeast(player => player.cache.paymentMax),
        ["maxPaymentTo"] = AtMost(player => player.cache.paymentMax),
        ["totalPaymentFrom"] = AtLeast(player => player.cache.paymentTotal),
        ["totalPaymentTo"] = AtMost(player => player.cache.paymentTotal),
        ["diamondsPurchasedFrom"] = AtLeast(player => player.cache.purchasedDiamonds),
        ["diamondsPurchasedTo"] = AtMost(player => player.cache.purchasedDiamonds),
        ["recentPaymentFrom"] = AtLeast(player => player.cache.recentPayment),
        ["recentPaymentTo"] = AtMost(player => player.cache.recentPayment),
        ["recentPaymentTotalFrom"] = AtLeast(player => player.cache.recentPaymentTotal),
        ["recentPaymentTotalTo"] = AtMost(player => player.cache.recentPaymentTotal),
        ["offerEnded"] = OfferIs(OfferStatus.Rejected, OfferStatus.Accepted),
        ["offerAccepted"] = OfferIs(OfferStatus.Accepted),
        ["offerRejected"] = OfferIs(OfferStatus.Rejected),
        ["offersNotPresent"] = OffersAre(OfferStatus.None),
        ["offersNotActive"] = OffersAre(OfferStatus.None, OfferStatus.Ended, OfferStatus.Rejected, OfferStatus.Accepted),
        ["offersEnded"] = OffersAre(OfferStatus.Ended, OfferStatus.Rejected, OfferStatus.Accepted),
        ["offersAccepted"] = OffersAre(OfferStatus.Accepted),
        ["offersRejected"] = OffersAre(OfferStatus.Rejected),
        ["versionControl"] = (_, value, _) =>
            Version.TryParse(value.String(), out var version) && GameConfig.clientVersion >= version,
        ["topPaid"] = (_, value, player) => player.cache.registerType == FacebookAccount == value.Bool(),
    };

    /// <summary>
    /// The getter runs at each check, so the player's current value counts. The bound is included:
    /// "levelFrom" 5 together with "levelTo" 5 selects exactly level 5.
    /// </summary>
    private static Func<OfferInfoCache, JValue?, Player, bool> AtLeast(Func<Player, int> get) =>
        (_, value, player) => get(player) >= value.Int();

    /// <summary>
    /// Includes its bound too, unlike "daysTo" and "allowStartTo".
    /// </summary>
    private static Func<OfferInfoCache, JValue?, Player, bool> AtMost(Func<Player, int> get) =>
        (_, value, player) => get(player) <= value.Int();

    /// <summary>
    /// Takes a single offer id. CheckOffer looks at the active offers before the cache, so an offer
    /// that is still in the active list counts as Active, even if the cache already has it as
    /// accepted or rejected.
    /// </summary>
    private static Func<OfferInfoCache, JValue?, Player, bool> OfferIs(params OfferStatus[] allowed) =>
        (_, value, player) => allowed.Contains(player.offers.CheckOffer(value.Int()));

    /// <summary>For conditions on a list of offers. The offer itself is ignored.</summary>
    private static Func<OfferInfoCache, JValue?, Player, bool> OffersAre(params OfferStatus[] allowed) =>
        (info, value, player) => (value.Array() ?? []).Select(element => element.Int())
            .All(id => id == 0 || id == info.id || allowed.Contains(player.offers.CheckOffer(id)));

    /// <summary>NaN when the date is unknown, so that all comparisons fail.</summary>
    private static double DaysSince(DateTime date) => date == default ? double.NaN : (Clock.utcNow - date).TotalDays;

    /// <summary>
    /// NaN survives Math.Truncate, so an unknown start date fails the "daysCount" conditions as
    /// well.
    /// </summary>
    private static double DaysOfGame(Player player) => DaysSince(player.cache.newGameTimeUtc);

    /// <summary>
    /// Without an account, both the "From" and the "To" conditions on registered days fail, so the
    /// player isn't treated as one registered zero days ago.
    /// </summary>
    private static double DaysOfAccount(Player player) =>
        player.cache.registerType == 0 ? double.NaN : DaysSince(player.cache.registerTimeUtc);

    /// <summary>Whether all conditions hold. Unknown ones fail.</summary>
    private bool CheckConditions(OfferInfoCache info) => (info.raw.Object("when") ?? [])
        .All(condition => s_offerConditions.TryGetValue(condition.Key, out var holds) && holds(info, condition.Value, _player));
}
