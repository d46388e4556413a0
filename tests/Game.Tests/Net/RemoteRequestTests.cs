/*
 * Checks how a request chooses its host, gives up, reads the reply and affects the session. Hosts
 * takes the place of the network: it records each host that is asked, and the test's answer
 * function replies, throws or returns null for silence. The constructor configures four hosts and
 * a session. The last host that worked is remembered between requests, so the order of calls
 * within a test matters.
 */
using System.Net;
using System.Net.Http.Headers;

namespace Hexbanner.Tests;

using Task = System.Threading.Tasks.Task;

/// <summary>Requests to hosts that fail in different ways.</summary>
public class RemoteRequestTests : GameTest
{
    private readonly Hosts hosts = new();

    public RemoteRequestTests()
    {
        HttpTransport.Use(hosts);
        // The last host is named "never" because no test expects a request to it, even when all
        // others fail.
        GameServerConfig.Use((JObject)JValue.FromJson(
            """{"apiServers": ["https://a/", "https://b/", "https://c/", "https://never/"]}""")!);
        Remote.SetRemoteSession("session");
    }

    private sealed class Hosts : HttpMessageHandler
    {
        public readonly List<string> asked = [];
        public Func<string, HttpResponseMessage?> answer = _ => Json("{}");

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            asked.Add(request.RequestUri!.Host);
            // Null becomes a task that never ends and also ignores the cancellation token. The
            // game itself has to stop waiting for it.
            return answer(request.RequestUri.Host) is { } reply
                ? Task.FromResult(reply)
                : new TaskCompletionSource<HttpResponseMessage>().Task;
        }
    }

    private static RemoteRequest Call()
    {
        var request = Remote.Ping();
        // Five frames are enough to go through several failing hosts.
        Run(5);
        return request;
    }

    private static HttpResponseMessage Json(string text, string type = "application/json; charset=utf-8", int status = 200) =>
        new((HttpStatusCode)status)
        {
            Content = new StringContent(text) { Headers = { ContentType = MediaTypeHeaderValue.Parse(type) } },
        };

    [Fact]
    public void AFailedRequestGoesToTheNextHostButNeverToTheLast()
    {
        // A refused connection and a web page with status 200 both count as a failed host. Only
        // JSON is taken as a reply of the server.
        hosts.answer = host => host switch
        {
            "a" => throw new HttpRequestException("refused"),
            "b" => Json("<html>", "text/html"),
            _ => Json("""{"result": {"a": 1}}"""),
        };
        Assert.Equal(1, Call().result.Int("a"));
        // The index is zero-based, so 2 is "c". The next call starts there and doesn't ask "a" and
        // "b" again.
        Assert.Equal(2, RemoteRequest.CachedHost);
        Call();
        Assert.Equal(["a", "b", "c", "c"], hosts.asked);
        Assert.True(Remote.isOnline);

        hosts.asked.Clear();
        hosts.answer = _ => Json("{}", status: 500);
        Assert.Equal("no_host", Call().error!.code);
        Assert.Equal("no_host", Call().error!.code);
        // The search begins at the remembered "c" and wraps round to "a". Both calls together make
        // four attempts, and none goes to "never".
        Assert.Equal(["c", "a", "b", "c"], hosts.asked);
        Assert.False(Remote.isOnline);
    }

    [Fact]
    public void ARequestWithoutReplyTimesOutAndGoesToTheNextHost()
    {
        hosts.answer = host => host == "a" ? null : Json("{}");
        var request = Remote.Ping();
        // The limit is 15 seconds: after 14.9 only "a" was asked, and after 15.1 "b" has already
        // replied.
        RunSeconds(14.9f);
        Assert.Equal(["a"], hosts.asked);
        RunSeconds(0.2f);
        Assert.Equal(["a", "b"], hosts.asked);
        Assert.Equal(RemoteRequestStatus.OK, request.status);
    }

    /// <summary>
    /// The status is applied even if the reply also has an error. A rating as text or a result that
    /// isn't an object makes the reply invalid, but no other host is asked, as this one has
    /// replied.
    /// </summary>
    [Theory]
    [InlineData("""{"status": {"rating": 7}, "result": {}}""", null, 7)]
    [InlineData("""{"status": {"rating": 7}, "error": {"code": "too_often", "subcode": "x"}}""", "too_often", 7)]
    [InlineData("""{"status": {"rating": "7"}, "result": {}}""", "invalid_response", 0)]
    [InlineData("""{"result": 5}""", "invalid_response", 0)]
    public void EveryJsonReplyEndsTheRequestEvenWithWrongTypes(string reply, string? code, int rating)
    {
        hosts.answer = _ => Json(reply);
        var request = Remote.Ping();
        Run(3);
        Assert.Equal((code, rating, 1), (request.error?.code, Player.current.cache.rating, hosts.asked.Count));
    }

    [Fact]
    public void AnExceptionWhileTheStatusIsAppliedDoesNotSendTheRequestAgain()
    {
        hosts.answer = _ => Json("""{"status": {"rating": 7}, "result": {}}""");
        // The server has already handled the request when this listener throws. Sending it again
        // would repeat its effect.
        Player.current.onRemoteStatusChanged.AddListener(_ => throw new InvalidOperationException("broken"));
        var request = Remote.Ping();
        Run(5);
        Assert.Equal((RemoteRequestStatus.Error, 1), (request.status, hosts.asked.Count));
        Assert.Contains("broken", TakeErrors(), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("not_authenticated", false, false, false)]
    [InlineData("deleted", false, false, true)]
    [InlineData("not_authenticated", true, true, false)]
    public void OnlyAnErrorOfTheCurrentSessionSignsThePlayerOut(string code, bool isOld, bool isAuthenticated, bool isDeleted)
    {
        hosts.answer = _ =>
        {
            // The session changes while the request is under way, so its error belongs to the
            // older session and must not end the new one.
            if (isOld)
                Remote.SetRemoteSession("newer");
            return Json($$$"""{"error": {"code": "{{{code}}}"}}""");
        };
        var heard = 0;
        Remote.Ping().OnCompleted(_ => heard++);
        // No frame is run, since the reply comes at once. The callback is called exactly once,
        // also when the error is ignored for the session.
        Assert.Equal((isAuthenticated, isDeleted, 1), (Remote.isAuthenticated, Remote.isDeleted, heard));
    }
}
