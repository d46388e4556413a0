namespace Hexbanner;

/// <summary>A running HTTP request. It uses other threads; the main thread polls <see cref="isDone"/>.</summary>
internal sealed class HttpExchange : IDisposable
{
    private readonly CancellationTokenSource cancellation = new();
    private volatile bool _isDone;

    public HttpExchange(HttpRequestMessage request) => _ = Run(request);

    /// <summary>Once this is true, the results below are complete.</summary>
    public bool isDone => _isDone;

    /// <summary>A connection error or an HTTP error status; null for a response with a body.</summary>
    public string? error { get; private set; }

    public string contentType { get; private set; } = "";
    public string text { get; private set; } = "";

    /// <summary>Aborts the request if it is still running.</summary>
    public void Dispose()
    {
        if (!_isDone)
            cancellation.Cancel();
    }

    private async System.Threading.Tasks.Task Run(HttpRequestMessage request)
    {
        try
        {
            using (request)
            using (var reply = await HttpTransport.current.SendAsync(request, cancellation.Token).ConfigureAwait(false))
            {
                text = await reply.Content.ReadAsStringAsync(cancellation.Token).ConfigureAwait(false);
                contentType = reply.Content.Headers.ContentType?.ToString() ?? "";
                if (!reply.IsSuccessStatusCode)
                    error = $"HTTP {(int)reply.StatusCode}";
            }
        }
        catch (Exception failure)
        {
            error = failure.Message;
        }
        _isDone = true;
    }
}
