using System.Globalization;
using System.Net.Http.Headers;

namespace Hexbanner;

/// <summary>The fields of a request, posted as multipart form data in the order in which they were added.</summary>
public sealed class RemoteForm
{
    private readonly List<(string name, byte[] bytes, string? fileName)> fields = [];

    public RemoteForm Add(string name, string? value) => AddBytes(name, System.Text.Encoding.UTF8.GetBytes(value ?? ""), null);

    public RemoteForm Add(string name, long value) => Add(name, value.ToString(CultureInfo.InvariantCulture));

    public RemoteForm Add(string name, float value) => Add(name, value.ToString(CultureInfo.InvariantCulture));

    /// <summary>Adds a field unless its value is empty.</summary>
    public RemoteForm AddGiven(string name, string? value) => string.IsNullOrEmpty(value) ? this : Add(name, value);

    /// <summary>Adds a flag, which is an empty field that is present or not.</summary>
    public RemoteForm AddFlag(string name, bool isSet) => isSet ? Add(name, "") : this;

    public RemoteForm AddJson(string name, JValue? value) => value is null ? this : Add(name, value.ToJson());

    public RemoteForm AddFile(string name, byte[] bytes, string fileName) => AddBytes(name, bytes, fileName);

    /// <summary>Creates a new body for each attempt, because sending disposes it.</summary>
    internal MultipartFormDataContent MakeContent()
    {
        var content = new MultipartFormDataContent();
        foreach (var (name, bytes, fileName) in fields)
        {
            var part = new ByteArrayContent(bytes);
            part.Headers.ContentDisposition = new ContentDispositionHeaderValue("form-data") { Name = $"\"{name}\"" };
            if (fileName is not null)
            {
                part.Headers.ContentDisposition.FileName = $"\"{fileName}\"";
                part.Headers.ContentType = new("application/octet-stream");
            }
            content.Add(part);
        }
        return content;
    }

    private RemoteForm AddBytes(string name, byte[] bytes, string? fileName)
    {
        fields.Add((name, bytes, fileName));
        return this;
    }
}
