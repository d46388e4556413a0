namespace Hexbanner;

/// <summary>
/// An image that is being downloaded. The URL may come from other players, so only web URLs are opened, and both time and size
/// are limited.
/// </summary>
internal sealed class TextureDownload
{
    private const int MaxBytes = 8 << 20;

    private static readonly HttpClient client = new()
    {
        Timeout = TimeSpan.FromSeconds(20),
        MaxResponseContentBufferSize = MaxBytes,
    };

    private readonly CancellationTokenSource cancellation = new();
    private readonly Task<byte[]> content;

    public TextureDownload(string address) => content = Fetch(address);

    public bool isDone => content.IsCompleted;

    public void Cancel() => cancellation.Cancel();

    /// <summary>Null with an error message when there is no image.</summary>
    public Texture? GetTexture(out string error)
    {
        if (!content.IsCompletedSuccessfully)
        {
            error = content.Exception?.InnerException?.Message ?? "it took too long";
            return null;
        }
        error = "it is no picture";
        return Texture.FromFile(content.Result);
    }

    private async Task<byte[]> Fetch(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
            throw new InvalidOperationException("it is no web address");
        return await client.GetByteArrayAsync(uri, cancellation.Token);
    }
}
