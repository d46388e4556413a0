/*
 * Checks what is reported to analytics and attribution services, and how the source of an install
 * is read and kept. Listen installs simulated plugins whose calls Note writes to one list as plain
 * text, so order and repetition can be compared. PlatformExtrasManager is called directly, often
 * several times, because the rules concern what it remembers in the player's cache between calls.
 * Frames run after calls that need a reply.
 */
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>Analytics and attribution reports, on a device with these plugins.</summary>
public sealed class TrackingTests : OnlineTest
{
    private readonly List<string> reported = [];

    /// <summary>
    /// Each milestone gets its own name as token, so the recorded text shows which one was tracked.
    /// Analytics calls are prefixed with their kind; attribution calls are recorded as they come.
    /// </summary>
    private void Listen(params string[] milestones)
    {
        var plugins = new SamplePlugins();
        foreach (var kind in (string[])["design", "business"])
            plugins["Analytics", kind] = details => Note([kind, .. details]);
        plugins["Attribution", "trackEvent"] = Note;
        GameConfig.server.attributionTokens = new JObject();
        foreach (var milestone in milestones)
            GameConfig.server.attributionTokens[milestone] = milestone;
    }

    /// <summary>
    /// Doubles as a plugin handler, hence the null result: the caller gets no reply value.
    /// </summary>
    private JValue? Note(JValue?[] details)
    {
        reported.Add(string.Join(' ', details.Select(detail => detail.String())));
        return null;
    }

    /// <summary>
    /// utm_source becomes "extra" and utm_medium becomes "source". The order counts when store is
    /// also present: after utm_medium it replaces the source and names the store, before it the
    /// source is y and the store stays "gplay". Without a known key both results are null.
    /// </summary>
    [Theory]
    [InlineData("utm_source=a&utm_medium=b", "extra a, source b", "gplay")]
    [InlineData("store=x&utm_medium=y", "source y", "gplay")]
    [InlineData("utm_medium=y&store=x%20z", "source x z", "x z")]
    [InlineData("utm_term&other=1", null, null)]
    public void AnInstallReferrerIsParsedByItsKnownKeys(string referrer, string? expected, string? expectedStore)
    {
        var found = PlatformExtrasManager.ParseReferrer(referrer, out var store);
        Assert.Equal((expected, expectedStore), (found is null ? null : string.Join(", ", found.Select(pair => $"{pair.Key} {pair.Value}")), store));
    }

    [Theory]
    [InlineData("https://store.example/app", "https://game.example/")]
    [InlineData("", "https://game.example/")]
    public void AnEmailInvitationLinkNamesTheInvitingPlayer(string store, string page)
    {
        Begin();
        GameConfig.storeUrl = store;
        GameConfig.gameUrl = page;
        var link = new Uri(EmailRegisterProvider.invitationUrl);
        Assert.StartsWith(store == "" ? page : $"{store}?id={GameConfig.appId}&", link.AbsoluteUri);
        // The referrer is itself a query string, escaped to fit in one parameter, so it must be
        // unescaped before it is parsed.
        var referrer = Uri.UnescapeDataString(link.Query.Split("referrer=")[1]);
        Assert.Equal(
            new() { ["source"] = "email_share", ["extra"] = $"{player.userId}" }, PlatformExtrasManager.ParseReferrer(referrer, out _));
    }

    [Fact]
    public void TheMoreSpecificInstallSourceIsKeptAndReportedUntilTheServerHasIt()
    {
        Begin();
        var cache = player.cache;
        network.Next("reportCampaignInfo", NetworkError.LoseRequest);
        PlatformExtrasManager.OnReferrerReceived("utm_medium=organic&utm_campaign=spring");
        RunSeconds(1);
        // The request was lost, so the source stays marked as unreported and goes out again with
        // the next callback.
        Assert.False(cache.trackingReported);
        PlatformExtrasManager.AttributionCallback(new JObject { ["network"] = "Organic" });
        RunSeconds(1);
        Assert.Equal(("Organic", "spring", true), (cache.trackingSource.value, cache.trackingChannel.value, cache.trackingReported));
        PlatformExtrasManager.OnReferrerReceived("utm_medium=cpc");
        // An organic source doesn't displace a specific one, whatever its case or surrounding
        // spaces: "cpc" stays. A specific network such as "fair" does replace it.
        PlatformExtrasManager.AttributionCallback(new JObject { ["network"] = " organic " });
        Assert.Equal("cpc", cache.trackingSource.value);
        PlatformExtrasManager.AttributionCallback(new JObject { ["network"] = "fair" });
        Assert.Equal("fair", cache.trackingSource.value);
    }

    [Fact]
    public void EachThresholdOfTotalPurchasesIsReportedOnce()
    {
        Begin();
        Listen("B2", "B3", "B5", "B25", "B100B");
        // A total of 2600 reaches the thresholds up to B25, and the second check adds nothing.
        // Raising it to 10000 adds only B100B.
        player.cache.paymentTotal = 2600;
        PlatformExtrasManager.Check();
        PlatformExtrasManager.Check();
        player.cache.paymentTotal = 10000;
        PlatformExtrasManager.Check();
        Assert.Equal(["B2", "B3", "B5", "B25", "B100B"], reported);
    }

    /// <summary>
    /// Analytics gets whole cents, cut off instead of rounded: 19.99 times 100 lies just below 1999
    /// in binary floating point and becomes 1998. The attribution event is sent in either case.
    /// </summary>
    [Theory]
    [InlineData(4.99, true, "purchase 4.99 EUR order, business EUR 499 product coins unknown")]
    [InlineData(19.99, true, "purchase 19.99 EUR order, business EUR 1998 product coins unknown")]
    [InlineData(19.99, false, "purchase 19.99 EUR order")]
    public void APurchaseIsReportedToAnalyticsOnlyIfTheServerAllowsIt(double price, bool isReported, string expected)
    {
        Listen("purchase");
        GameConfig.reportPurchases = isReported;
        PlatformExtrasManager.LogPurchase("100", "product", "coins", "order", price, "EUR");
        Assert.Equal(expected, string.Join(", ", reported));
    }

    [Fact]
    public void ARegistrationIsReportedUntilTheServiceConfirmsIt()
    {
        Begin();
        Listen("registration");
        PlatformExtrasManager.TrackRegister();
        RunSeconds(1);
        // A guest has not registered, so nothing is sent until the register type changes.
        Assert.Empty(reported);
        player.cache.registerType = RegisterProvider.Email;
        PlatformExtrasManager.TrackRegister();
        RunSeconds(1);
        SampleReplies.Give(MakeHost(), "track", new JObject { ["error_code"] = "0" });
        for (var i = 0; i < 2; i++)
        {
            PlatformExtrasManager.TrackRegister();
            RunSeconds(1);
        }
        // The first report after registration gets no confirmation, so the next call repeats it.
        // That one is answered with error code 0, and the last call stays silent.
        Assert.Equal(["registration", "registration"], reported);
    }
}
