using System.Security.Cryptography;
using System.Text;

namespace Hexbanner;

/// <summary>
/// A signed request to the payment or the tracking service. If a server fails, the same form is sent to the next one. A routine
/// waits for the request by yielding it.
/// </summary>
public sealed class SignedServiceRequest : IWaitable, IDisposable
{
    private readonly string _action;
    private readonly string[] _urls;
    private readonly RemoteForm _form;
    private HttpExchange? _www;
    private long _wwwStart;
    private int _remote;

    /// <param name="parameters">The fields of the action, in addition to those that all requests have.</param>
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

    /// <summary>
    /// Builds the form: all fields sorted by name, and "sig", the MD5 hash of the project id, these fields and the secret.
    /// </summary>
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

        // The source through which the player came to the game: a known one, or the install referrer's.
        (string, string?) Referrer(string name, TrackingValue known)
        {
            var candidate = new TrackingValue(referrer?.GetValueOrDefault(name), 1);
            return ("referrer_" + name, known.GetPriority() >= candidate.GetPriority() ? known.value : candidate.value);
        }
    }
}
