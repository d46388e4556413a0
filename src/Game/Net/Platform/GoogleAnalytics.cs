/*
 * Reporting starts when the singleton wakes, stops on pause or destruction and starts again on
 * return. The helper component passes the pause events on to Call, which ignores a missing plugin.
 */
namespace Hexbanner;

/// <summary>Reports play sessions to the Google Analytics plugin.</summary>
public sealed class GoogleAnalytics : GlobalSingleton2<GoogleAnalytics, GoogleAnalytics.Behaviour>
{
    private const string Plugin = "GoogleAnalytics";

    protected override string ResolveHelperName() => "QvGoogleAnalytics";

    protected override Behaviour AddHelper(GameObject helperObject) => helperObject.AddComponent<GoogleAnalyticsHelper>();

    protected override void DoAwake()
    {
        Call("reportStart");
        Call("logSessionStart");
    }

    protected override void DoDestroy() => Call("reportStop");

    private static void Call(string method) => NativePluginManager.TryCall(Plugin, method, out _);

    public abstract class Behaviour : GlobalSingletonHelper2<GoogleAnalytics, Behaviour>
    {
        /// <summary>
        /// Doesn't repeat "logSessionStart", so a return from a pause continues reporting without
        /// logging another session.
        /// </summary>
        protected override void WhenPaused(bool isPaused) => Call(isPaused ? "reportStop" : "reportStart");
    }
}

public sealed class GoogleAnalyticsHelper : GoogleAnalytics.Behaviour;
