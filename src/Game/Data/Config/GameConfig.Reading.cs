/*
 * Copies a configuration document into the static fields of GameConfig, and checks error reports
 * against the patterns that it brought. Read runs for the stored document, for the one passed to
 * Load, and with an empty object when values must go back to their defaults. The API versions, the
 * minimum client version and the error filter survive a document that lacks them, so Forget resets
 * them separately. A value of a wrong type can end Read halfway with an InvalidCastException,
 * which Load answers by reading the stored document again.
 */
using System.Text.RegularExpressions;

namespace Hexbanner;

public static partial class GameConfig
{
    /// <summary>
    /// The limit applies to each pattern on its own, so three slow patterns can hold up one report
    /// for about 300 ms.
    /// </summary>
    private static readonly TimeSpan filterPatience = TimeSpan.FromMilliseconds(100);

    /// <summary>Applies the server's configuration; missing keys get their default values.</summary>
    public static void Read(JObject? data)
    {
        // The list takes precedence over the single number: "apiVersion": 17 gives [17] only if
        // "apiVersions" is absent. With neither, the known versions stay.
        if (data.Array("apiVersions") is { } versions)
            serverApiVersions = [.. versions.Select(version => version.Int())];
        else if (!data.IsNull("apiVersion"))
            serverApiVersions = [data.Int("apiVersion")];
        // SetBuiltInValues repeats these defaults for the time before any document is read, so
        // change both together.
        minPasswordLength = data.Int("minPasswordLength", 8);
        minNameLength = data.Int("minNameLength", 3);
        minClanNameLength = data.Int("minClanNameLength", 5);
        maxClanNameLength = data.Int("maxClanNameLength", 20);
        // This value can only rise: if 1.5 is known, "1.4" is ignored and "1.6" is taken. Missing
        // or malformed text changes nothing.
        if (Version.TryParse(data.String("minClientVersion"), out var oldest) && oldest > serverMinClientVersion)
            serverMinClientVersion = oldest;
        ReadLinks(data);
        reportPurchases = data.Bool("reportPurchases", true);
        ReadErrorsFilter(data);
        ReadAccountRules(data);
        iosIcon = data.String("iosAppIcon") ?? "";
        disableReviews = data.Bool("disableReviews");
    }

    private static void ReadLinks(JObject? data)
    {
        rulesUrl = data.String("rulesUrl") ?? "";
        privacyUrl = data.String("privacyUrl") ?? "";
        gameUrl = data.String("gamePageUrl") ?? "";
        // The three VK links stay null when missing, unlike the other links, which become empty.
        vkPlatformGameGroupUrl = data.String("vkPlatformGameGroupUrl");
        vkPlatformGroupUrl = data.String("vkPlatformGroupUrl");
        vkPlatformSupportUrl = data.String("vkPlatformSupportUrl");
        gameShopUrl = data.String("gameShopPageUrl") ?? "";
        gameShopPaymentUrl = data.String("gameShopPaymentUrl") ?? "";
        eulaUrl = data.String("eulaUrl") ?? "";
        supportAddress = data.String("supportAddress") ?? "";
        storeUrl = data.String("storeUrl") ?? "";
    }

    private static void ReadAccountRules(JObject? data)
    {
        reserveEmailLocale = ReadTexts(data, "reserveEmailLocale");
        purchaseExternalLocale = ReadTexts(data, "purchaseExternalLocale");
        reserveEmailSocial = ReadNumbers(data, "reserveEmailSocial");
        reservePlatform = ReadNumbers(data, "reservePlatform");
        reserveEmailNewRequestCooldown = data.Int("reserveEmailNewRequestCooldown");
        reserveEmailNewRequestNum = data.Int("reserveEmailNewRequestNum");
        prohibitedRegisterProvider = ReadNumbers(data, "prohibitedRegisterProvider");
        deletionLocale = ReadTexts(data, "deletionLocale");
        deletionLogin = ReadNumbers(data, "deletionLogin");
        deletionPlatform = ReadNumbers(data, "deletionPlatform");
        deletionDelay = data.Int("deletionDelay", 1);
        deletionNeedReserveEmail = data.Bool("deletionNeedReserveEmail");
    }

    /// <summary>
    /// A missing key results in an empty list, not null; empty entries are dropped.
    /// </summary>
    private static List<string> ReadTexts(JObject? data, string key) =>
        [.. (data.Array(key) ?? new JArray()).Select(entry => entry.String() ?? "").Where(text => text != "")];

    /// <summary>
    /// The fallback -1 is removed together with real negative numbers, while 0 is kept: [3, -2, 0]
    /// becomes [3, 0].
    /// </summary>
    private static List<int> ReadNumbers(JObject? data, string key) =>
        [.. (data.Array(key) ?? new JArray()).Select(entry => entry.Int(-1)).Where(number => number >= 0)];

    private static void ReadErrorsFilter(JObject? data)
    {
        // Without the key the former patterns stay in force; an empty array removes them.
        if (data.Array("errorsFilterList") is not { } patterns)
            return;
        errorsFilterList = [];
        foreach (var pattern in patterns)
            try
            {
                // The constructor throws an ArgumentException for an invalid pattern. Catching it
                // inside the loop loses only that pattern.
                errorsFilterList.Add(new Regex(pattern.String() ?? "", RegexOptions.IgnoreCase, filterPatience));
            }
            catch (ArgumentException)
            {
                Log.Warning($"The error filter \"{pattern.String()}\" is no pattern.");
            }
    }

    /// <summary>Whether an error report must not be sent to the server. A pattern that times out is ignored.</summary>
    public static bool IsErrorFiltered(string report)
    {
        // The list is null until a document has brought one, and then nothing is filtered.
        foreach (var pattern in errorsFilterList ?? [])
            try
            {
                // The first match decides. After a timeout the loop goes on, so a later pattern
                // can still filter the report.
                if (pattern.IsMatch(report))
                    return true;
            }
            catch (RegexMatchTimeoutException)
            {
                Log.Warning($"The error filter \"{pattern}\" takes too long.");
            }
        return false;
    }
}
