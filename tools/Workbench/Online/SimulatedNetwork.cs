using System.Collections;
using System.Net;
using Hexbanner.Server;

namespace Hexbanner.Workbench;

/// <summary>Network errors between the game and the server.</summary>
public enum NetworkError
{
    /// <summary>The connection breaks before the server has received the request.</summary>
    LoseRequest,

    /// <summary>The connection breaks after the server has handled the request.</summary>
    LoseReply,

    /// <summary>The request is lost without an error, so it ends with the game's time-out.</summary>
    Silence,

    /// <summary>The server receives the request twice.</summary>
    Twice,

    /// <summary>The server handles the request, but the reply arrives after the game's time-out.</summary>
    Late,
}

/// <summary>
/// Connects the game's HTTP client with the request handler of the server, without a network. Replies arrive one frame later.
/// </summary>
public sealed class SimulatedNetwork : HttpMessageHandler
{
    private const float LateSeconds = 20;

    private readonly List<(string Action, NetworkError Error)> plannedErrors = [];
    private readonly Dictionary<string, NetworkError> lastingErrors = [];
    private readonly List<(double Due, Action Deliver)> underWay = [];
    private Component? deliverer;

    /// <summary>Null while the server is down.</summary>
    public RequestHandler? handler { set => answer = value is null ? null : new DirectServerClient(value).Answer; }

    /// <summary>
    /// Handles a request by its path, content type and body. Returns the status, content type and body of the reply.
    /// </summary>
    public Func<string, string, byte[], (int Status, string? Type, byte[] Body)>? answer { get; set; }

    /// <summary>
    /// Called with the name of the action when the server has handled a request, before the reply is delivered.
    /// </summary>
    public Action<string>? whenAnswered { get; set; }

    /// <summary>The actions of all requests that reached the server.</summary>
    public List<string> arrived { get; } = [];

    /// <summary>Simulates a network error for the next request of this action.</summary>
    public void Next(string action, NetworkError error) => plannedErrors.Add((action, error));

    /// <summary>Simulates a network error for every request of this action until <see cref="Repair"/>.</summary>
    public void Break(string action, NetworkError error) => lastingErrors[action] = error;

    /// <summary>Ends all errors, also those that are planned.</summary>
    public void Repair()
    {
        lastingErrors.Clear();
        plannedErrors.Clear();
    }

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        var action = request.RequestUri!.AbsolutePath.Trim('/');
        var error = TakePlannedError(action);
        var body = await request.Content!.ReadAsByteArrayAsync(cancellationToken);
        HttpResponseMessage? reply = null;
        if (answer is not null && error is not (NetworkError.LoseRequest or NetworkError.Silence))
            reply = Handle(request, body);
        if (error == NetworkError.Twice)
            reply = Handle(request, body);
        var delivery = new TaskCompletionSource<HttpResponseMessage>();
        if (error != NetworkError.Silence)
            underWay.Add((Time.unscaled + (error == NetworkError.Late ? LateSeconds : 0), () =>
            {
                if (reply is null || error == NetworkError.LoseReply)
                    delivery.TrySetException(new HttpRequestException("The connection broke."));
                else
                    delivery.TrySetResult(reply);
            }
            ));
        if (deliverer != Player.current.hostBehaviour)
            (deliverer = Player.current.hostBehaviour).StartCoroutine(DeliverEachFrame());
        return await delivery.Task.ConfigureAwait(false);
    }

    private NetworkError? TakePlannedError(string action)
    {
        var place = plannedErrors.FindIndex(planned => planned.Action == action);
        if (place < 0)
            return lastingErrors.TryGetValue(action, out var lasting) ? lasting : null;
        var error = plannedErrors[place].Error;
        plannedErrors.RemoveAt(place);
        return error;
    }

    private HttpResponseMessage Handle(HttpRequestMessage request, byte[] body)
    {
        var path = request.RequestUri!.AbsolutePath;
        arrived.Add(path.Trim('/'));
        var (status, type, bytes) = answer!(path, request.Content!.Headers.ContentType!.ToString(), body);
        whenAnswered?.Invoke(path.Trim('/'));
        var content = new ByteArrayContent(bytes);
        if (type is not null)
            content.Headers.ContentType = new(type);
        return new((HttpStatusCode)status) { Content = content };
    }

    private void Deliver()
    {
        var due = underWay.FindAll(reply => reply.Due <= Time.unscaled);
        underWay.RemoveAll(due.Contains);
        // Without a synchronization context, continuations run synchronously instead of on the thread pool.
        var context = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(null);
        foreach (var reply in due)
            reply.Deliver();
        SynchronizationContext.SetSynchronizationContext(context);
    }

    /// <summary>Drops the replies to a game that has ended.</summary>
    public void Clear() => underWay.Clear();

    private IEnumerator DeliverEachFrame()
    {
        while (true)
        {
            yield return null;
            Deliver();
        }
    }
}
