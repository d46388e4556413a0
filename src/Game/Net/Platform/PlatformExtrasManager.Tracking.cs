/*
 * Sends visits, training, registration and installation to the tracking service as coroutines on
 * the helper object. Check starts the sign-in reports, after handling the referrer. Registration
 * and installation are marked as done only once the service confirms them, the first in the
 * player's variables and the second in the device's preferences, so a failed attempt is repeated
 * later.
 */
using System.Collections;

namespace Hexbanner;

// Reports to the tracking service from the server settings. Without one no data is sent.
public sealed partial class PlatformExtrasManager
{
    private const string InstallTracked = "ZQ.IsInstalled";
    private const string RegistrationTracked = "registrationTracked";

    /// <summary>
    /// Check passes each band on with the player's total, whether or not the total reaches it: a
    /// total of 350 still makes a call for 2500.
    /// </summary>
    private static readonly (string Band, int Least)[] purchaseBands =
        [("B2", 200), ("B3", 300), ("B5", 500), ("B25", 2500), ("B100B", 10000)];

    private Routine? _registerTracking;

    /// <summary>Called after each sign-in.</summary>
    public static void Check()
    {
        OnReferrerReceived(GetReferrer());
        current.Start(ServiceTracking.Visit());
        TrackRegister();
        foreach (var (band, least) in purchaseBands)
            LogTotalPurchase(band, least, Player.current.cache.paymentTotal);
    }

    public static void TrackNewGame()
    {
        var cache = Player.current.cache;
        // Only the first call sets the time; later ones still send the request.
        if (cache.newGameTimeUtc == default)
            cache.newGameTimeUtc = Clock.utcNow;
        current.Start(ServiceTracking.Training());
    }

    /// <summary>Reports once that the player has registered. Each call retries until the service has confirmed it.</summary>
    public static void TrackRegister()
    {
        // A running attempt is left alone, so two registration requests never overlap.
        if (current._registerTracking is null or { isDone: true })
            current._registerTracking = current._helper.StartCoroutine(ReportRegistration());
    }

    private static IEnumerator ReportRegistration()
    {
        yield return null;
        var player = Player.current;
        // A guest doesn't count as registered. The mark stays unset, so a later call can still
        // report the player.
        if (!player.isLoaded || !player.hasContent || player.cache.registerType == RegisterProvider.Guest
            || player.variables.Bool(RegistrationTracked))
            yield break;
        ReportMilestone("registration");
        if (player.cache.registerTimeUtc == default)
            player.cache.registerTimeUtc = Clock.utcNow;
        using var report = ServiceTracking.Register();
        yield return report;
        if (!IsConfirmed(report))
            yield break;
        player.variables[RegistrationTracked] = true;
        player.Save(false);
    }

    /// <summary>Reports the installation once, after waiting a while for its referrer.</summary>
    private static IEnumerator ReportInstallation()
    {
        yield return null;
        if (Preferences.GetInt(InstallTracked) != 0)
            yield break;
        // Without a referrer the wait is five seconds in all; then the report goes out anyway.
        yield return new WaitSeconds(3);
        if (string.IsNullOrWhiteSpace(GetReferrer()))
            yield return new WaitSeconds(2);
        using var report = ServiceTracking.Install();
        yield return report;
        if (!IsConfirmed(report))
            yield break;
        Preferences.SetInt(InstallTracked, 1);
        Preferences.Save();
    }

    /// <summary>
    /// No reply means unconfirmed. A reply counts if its error code is missing, blank or "0".
    /// </summary>
    private static bool IsConfirmed(SignedServiceRequest report) =>
        report.Result is { } reply && (reply.String("error_code") is not { } code || string.IsNullOrWhiteSpace(code) || code == "0");

    private void Start(SignedServiceRequest report) => _helper.StartCoroutine(Send(report));

    /// <summary>
    /// Disposes of the request once it has finished; its result is ignored.
    /// </summary>
    private static IEnumerator Send(SignedServiceRequest report)
    {
        using (report)
            yield return report;
    }
}
