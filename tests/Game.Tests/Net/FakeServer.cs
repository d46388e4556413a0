using System.Net;
using System.Text;

namespace Hexbanner.Tests;

/// <summary>An in-memory server for tests, which can reply at once, later or never.</summary>
internal sealed class FakeServer : HttpMessageHandler
{
    public Action<string, JObject, PendingCall> answer { get; set; } = (_, _, call) => call.Fail(new RemoteError("no_host"));

    public bool hearsErrors { get; init; }

    /// <summary>Redirects all requests of the game to a new fake server.</summary>
    public static FakeServer Start(bool hearsErrors = false)
    {
        var server = new FakeServer { hearsErrors = hearsErrors };
        HttpTransport.Use(server);
        GameServerConfig.Use((JObject)JValue.FromJson("""{"apiServers": ["http://127.0.0.1/", "http://127.0.0.1/"]}""")!);
        return server;
    }

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        var (action, call) = (request.RequestUri!.AbsolutePath.Trim('/'), new PendingCall());
        // Error reports are sent automatically, so they are ignored unless a test wants them.
        if (action == "reportErrors" && !hearsErrors)
            call.Answer(new JObject());
        else
            answer(action, ReadForm((MultipartFormDataContent)request.Content!), call);
        return call.reply;
    }

    /// <summary>Parses JSON fields, so that tests can check their values; the save stays text.</summary>
    private static JObject ReadForm(MultipartFormDataContent content)
    {
        var form = new JObject();
        foreach (var part in content)
        {
            using var reader = new StreamReader(part.ReadAsStream());
            var (name, text) = (part.Headers.ContentDisposition!.Name!.Trim('"'), reader.ReadToEnd());
            form[name] = long.TryParse(text, out var number) ? number
                : text.StartsWith('[') || (text.StartsWith('{') && name is not ("data" or "log" or "errors")) ? JValue.FromJson(text)
                : text;
        }
        return form;
    }
}

/// <summary>A received request without a reply yet.</summary>
public sealed class PendingCall
{
    private readonly TaskCompletionSource<HttpResponseMessage> source = new();

    internal Task<HttpResponseMessage> reply => source.Task;

    /// <summary>Sends a reply document with "status", and "result" or "error".</summary>
    public void Answer(JObject document) => End(() => source.TrySetResult(new(HttpStatusCode.OK)
    {
        Content = new StringContent(document.ToJson(), Encoding.UTF8, "application/json"),
    }));

    /// <summary>Fails the request with an error. "Offline" codes simulate a lost connection, which ends as "no_host".</summary>
    public void Fail(RemoteError error)
    {
        if (error.CheckOffline())
            End(() => source.TrySetException(new HttpRequestException("There is no connection.")));
        else
            Answer(new JObject
            {
                ["error"] = new JObject { ["code"] = error.code, ["subcode"] = error.detail, ["extra"] = error.extra },
            });
    }

    /// <summary>Runs continuations synchronously, instead of on the thread pool.</summary>
    private static void End(Action set)
    {
        var context = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(null);
        set();
        SynchronizationContext.SetSynchronizationContext(context);
    }
}
