using System.Collections;
using System.Net;
using Hexbanner.Server;

namespace Hexbanner.Workbench;

/// <summary>What can go wrong between the game and the server.</summary>
public enum Fault
{
    /// <summary>The server never hears of it, and the connection breaks.</summary>
    LoseRequest,

    /// <summary>The server has done it, and the connection breaks before the game hears of that.</summary>
    LoseReply,

    /// <summary>Nothing arrives anywhere, and nobody says so: the game's time-out ends it.</summary>
    Silence,

    /// <summary>The server gets it twice.</summary>
    Twice,

    /// <summary>The server has done it, but answers only after the game's time-out.</summary>
    Late,
}

/// <summary>
/// Carries the real bytes of requests to the real handler of the server, without a socket. The reply is there one frame
/// later.
/// </summary>
public sealed class Wire : HttpMessageHandler
{
    private const float LateSeconds = 20;

    private readonly List<(string Action, Fault Fault)> faults = [];
    private readonly List<(double Due, Action Deliver)> underWay = [];
    private Component? postman;

    /// <summary>Null while the server is down.</summary>
    public RequestHandler? handler { set => answer = value is null ? null : new ServerDoor(value).Answer; }

    /// <summary>Takes the path, the type and the bytes of a request, and gives the status, the type and the bytes of the reply.</summary>
    public Func<string, string, byte[], (int Status, string? Type, byte[] Body)>? answer { get; set; }

    /// <summary>Called with the action when the server has answered, before the game hears of it.</summary>
    public Action<string>? whenAnswered { get; set; }

    /// <summary>The actions that reached the server.</summary>
    public List<string> arrived { get; } = [];

    /// <summary>Lets the next request of this action fail.</summary>
    public void Next(string action, Fault fault) => faults.Add((action, fault));

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        var action = request.RequestUri!.AbsolutePath.Trim('/');
        var fault = TakeFault(action);
        var body = await request.Content!.ReadAsByteArrayAsync(cancellationToken);
        HttpResponseMessage? reply = null;
        if (answer is not null && fault is not (Fault.LoseRequest or Fault.Silence))
            reply = Handle(request, body);
        if (fault == Fault.Twice)
            reply = Handle(request, body);
        var delivery = new TaskCompletionSource<HttpResponseMessage>();
        if (fault != Fault.Silence)
            underWay.Add((Time.unscaled + (fault == Fault.Late ? LateSeconds : 0), () =>
            {
                if (reply is null || fault == Fault.LoseReply)
                    delivery.TrySetException(new HttpRequestException("The connection broke."));
                else
                    delivery.TrySetResult(reply);
            }
            ));
        if (postman != Player.current.hostBehaviour)
            (postman = Player.current.hostBehaviour).StartCoroutine(DeliverEachFrame());
        return await delivery.Task.ConfigureAwait(false);
    }

    private Fault? TakeFault(string action)
    {
        var place = faults.FindIndex(planned => planned.Action == action);
        if (place < 0)
            return null;
        var fault = faults[place].Fault;
        faults.RemoveAt(place);
        return fault;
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
        // What waits for a reply runs at once, and not on a thread of the pool.
        var context = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(null);
        foreach (var reply in due)
            reply.Deliver();
        SynchronizationContext.SetSynchronizationContext(context);
    }

    /// <summary>Forgets what was on its way to a game that has ended.</summary>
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
