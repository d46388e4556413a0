using System.Security.Cryptography;
using System.Text;

namespace Hexbanner;

/// <summary>
/// A call to the payment or the tracking service. Its signature covers all fields; when a server fails, the next one gets the
/// same form. A routine waits for it by yielding it.
/// </summary>
public sealed class SignedServiceRequest : IWaitable, IDisposable
{
    private readonly string _action;
    private readonly string[] _urls;
    private readonly RemoteForm _form;
    private HttpExchange? _www;
    private long _wwwStart;
    private int _remote;

    /// <param name="parameters">What the action needs beside the fields that all have.</param>
    public SignedServiceRequest(
        string? projectId, string[] urls, string? secret, string action, IEnumerable<(string key, string? value)> parameters) =>
        (_action, _urls, _form) = (action, urls, Sign(action, projectId ?? "", parameters, secret ?? ""));

    public bool IsCompleted { get; private set; }

    /// <summary>Null when every server has failed.</summary>
    public JObject? Result { get; private set; }

    bool IWaitable.isDone => !MoveNext();

    public void Dispose()
    {
        _www?.Dispose();
        _www = null;
    }

    /// <summary>False once it has ended.</summary>
    private bool MoveNext()
    {
        while (!IsCompleted)
        {
            if (_www is null && !Post())
                break;
            if (!_www!.isDone)
            {
                if (Clock.provider.GetElapsedTime(_wwwStart).TotalSeconds <= timeout)
                    return true;
            }
            else if (_www.error is null && TryRead(_www.text, out var reply))
            {
                Result = reply;
                IsCompleted = true;
                break;
            }
            _www.Dispose();
            _www = null;
            _remote++;
        }
        return false;
    }

    private float timeout => _remote == 0 ? GameConfig.requestTimeout : GameConfig.failedRequestTimeout;

    private bool Post()
    {
        if (SampleReplies.Find(_action) is { } sample)
            Result = sample.Object("result");
        IsCompleted = Result is not null || _remote >= _urls.Length;
        if (IsCompleted)
            return false;
        _wwwStart = Clock.provider.GetTimestamp();
        _www = new HttpExchange(new HttpRequestMessage(HttpMethod.Post, _urls[_remote]) { Content = _form.MakeContent() });
        return true;
    }

    private static bool TryRead(string text, out JObject? reply)
    {
        reply = null;
        try
        {
            var json = JValue.FromJson(text);
            reply = json as JObject;
            return json is null or JObject;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    /// <summary>The fields in the order of their names, and "sig": the MD5 of the project, these fields and the secret.</summary>
    internal static RemoteForm Sign(string action, string projectId, IEnumerable<(string key, string? value)> data, string secret)
    {
        var cache = Player.current.cache;
        var referrer = PlatformExtrasManager.GetReferrerParameters();
        List<(string key, string? value)> fields =
        [
            ("action", action),
            ("platform", "android"),
            ("version", PlatformUtilities.GetVersion()),
            ("lang", Localization.GetLocaleCode(Localization.currentLocale)?.ToUpperInvariant() ?? "-"),
            ("region", Localization.FindLanguage(App.systemLanguage).ToString()),
            ("slang", PlatformExtrasManager.systemLanguage.ToUpperInvariant()),
            ("country", PlatformExtrasManager.systemCountry.ToUpperInvariant()),
            ("app", GameConfig.appId),
            ("guid", GameConfig.installationId),
            Referrer("channel", cache.trackingChannel),
            Referrer("extra", cache.trackingExtra),
            Referrer("url", cache.trackingUrl),
            Referrer("source", cache.trackingSource),
            Referrer("friend", cache.trackingFriend),
            .. data,
        ];
        var form = new RemoteForm();
        var signed = new StringBuilder(projectId);
        foreach (var (key, value) in fields.OrderBy(field => field.key, StringComparer.Ordinal))
        {
            form.Add(key, value);
            signed.Append(key).Append('=').Append(value);
        }
        return form.Add("sig", Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(signed.Append(secret).ToString()))));

        // What is known of the player's way to the game, or what the link says through which he installed it.
        (string, string?) Referrer(string name, TrackingValue known)
        {
            var candidate = new TrackingValue(referrer?.GetValueOrDefault(name), 1);
            return ("referrer_" + name, known.GetPriority() >= candidate.GetPriority() ? known.value : candidate.value);
        }
    }
}
