/*
 * Answers POST requests with JSON. Handle checks the limits of the address, ReadForm turns the
 * body into a Form, and the server computes the reply that Write puts into the response. When an
 * action needs slow work, the server returns no reply but leaves the work in a SlowWork, and is
 * asked again with the same object once that has run. Light work runs within the turn of the
 * household, heavy work outside it and at most two at a time.
 */
using System.Buffers;
using System.Net;
using System.Net.Mime;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Hexbanner.Server;

using Task = System.Threading.Tasks.Task;

/// <summary>Reads the form of an HTTP request, passes it to the server, and writes the reply.</summary>
public sealed class RequestHandler(GameServer server)
{
    /// <summary>
    /// 4 MiB, or 4,194,304 bytes. ServerHost gives Kestrel the same limit for the whole body, so a
    /// file in a form has to be a little smaller: the multipart headers count too.
    /// </summary>
    public const int MaxBytes = 4 << 20;

    private static readonly FormOptions limits = new()
    {
        ValueCountLimit = 64,
        ValueLengthLimit = MaxBytes,
        MultipartBodyLengthLimit = MaxBytes,
    };

    /// <summary>Games have given up by then.</summary>
    public static readonly TimeSpan MaxUploadTime = TimeSpan.FromMinutes(1);

    /// <summary>Leaves most processors to the other players.</summary>
    private static readonly SemaphoreSlim heavyWork = new(2);

    /// <summary>Only one request of each household waits for heavy work to begin. Otherwise one of them could fill the queue.</summary>
    private readonly Turns heavyTurns = new();

    /// <summary>Reused, because every reply contains the long status.</summary>
    [ThreadStatic]
    private static JsonWriter? writer;

    /// <summary>Null to accept any number of requests, for tests and tools.</summary>
    internal AddressLimits? Limits { get; init; }

    /// <summary>
    /// ServerHost passes the same object to the SocketHandler, so requests and sockets share their
    /// turns.
    /// </summary>
    internal Turns Turns { get; init; } = new();

    public async Task Handle(HttpContext context)
    {
        if (!HttpMethods.IsPost(context.Request.Method))
        {
            context.Response.StatusCode = StatusCodes.Status405MethodNotAllowed;
            return;
        }
        var action = context.Request.Path.Value!.Trim('/');
        // A request without a length, such as a chunked one, counts as long, because null isn't <=
        // 100,000. One of exactly 100,000 bytes is still short.
        var (sender, isLong) = (context.Connection.RemoteIpAddress, context.Request.ContentLength is not <= AddressLimits.ShortUpload);
        // The upload begins last, and only if Check lets the request pass. So a refusal by either
        // leaves nothing to end, and the return can stand before the try.
        if ((Limits?.Check(sender, action) ?? (isLong ? Limits?.BeginUpload(sender) : null)) is { } refusal)
        {
            Write(new JObject { ["error"] = refusal.ToJson() }, context.Response);
            return;
        }
        try
        {
            await Answer(context, action, sender);
        }
        finally
        {
            if (isLong)
                Limits?.EndUpload(sender);
        }
    }

    private async Task Answer(HttpContext context, string action, IPAddress? sender)
    {
        if (await ReadForm(context) is not { } form)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }
        var address = AddressLimits.NetworkOf(sender);
        var reply = action.StartsWith(PaymentService.Path, StringComparison.Ordinal)
            ? await AnswerPayment(action[PaymentService.Path.Length..], form, address)
            : await Answer(action, form, address);
        Write(reply, context.Response);
        await context.Response.BodyWriter.FlushAsync(context.RequestAborted);
    }

    private async Task<JObject> AnswerPayment(string project, Form form, string address)
    {
        using (await Turns.Take(address))
            return server.AnswerPayment(project, form, address);
    }

    private async Task<JObject> Answer(string action, Form form, string address)
    {
        var work = new SlowWork();
        while (true)
        {
            if (await TryAnswer(action, form, address, work) is { } reply)
                return reply;
            // This turn ends as soon as heavyWork has a free place, before the work runs, so the
            // household's next request can already queue.
            using (await heavyTurns.Take(address))
                await heavyWork.WaitAsync();
            try
            {
                work.Run();
            }
            finally
            {
                heavyWork.Release();
            }
        }
    }

    /// <summary>Null if the action waits for heavy work.</summary>
    private async Task<JObject?> TryAnswer(string action, Form form, string address, SlowWork work)
    {
        // Held during light work too. Returning null gives it up, so that heavy work doesn't hold
        // back the household's other requests.
        using var turn = await Turns.Take(address);
        while (true)
        {
            if (server.TryAnswer(action, form, address, work) is { } reply)
                return reply;
            if (work.IsHeavy)
                return null;
            work.Run();
        }
    }

    private static void Write(JObject reply, HttpResponse response)
    {
        // The writer belongs to the thread, so no await may come between here and the copying of
        // its bytes into the body.
        var json = writer ??= new JsonWriter();
        json.Clear();
        JValue.WriteJson(reply, json);
        response.ContentType = MediaTypeNames.Application.Json;
        response.ContentLength = json.utf8.Length;
        response.BodyWriter.Write(json.utf8);
    }

    /// <summary>Null if the request has no valid form, or takes too long.</summary>
    internal static async Task<Form?> ReadForm(HttpContext context)
    {
        using var end = CancellationTokenSource.CreateLinkedTokenSource(context.RequestAborted);
        end.CancelAfter(MaxUploadTime);
        try
        {
            var read = await new FormFeature(context.Request, limits).ReadFormAsync(end.Token);
            var form = new Form();
            // A name that occurs twice gets its values joined by a comma: a=1&a=2 becomes "1,2".
            foreach (var (name, value) in read)
                form.Texts[name] = value.ToString();
            foreach (var file in read.Files)
            {
                using var bytes = new MemoryStream();
                await file.CopyToAsync(bytes, end.Token);
                form.Files[file.Name] = bytes.ToArray();
            }
            return form;
        }
        catch (Exception error) when (error is InvalidDataException or InvalidOperationException or IOException or OperationCanceledException)
        {
            // Reached by a body over the limits, a wrong content type, a lost connection or the
            // timeout. Answer turns it into status 400.
            return null;
        }
    }
}
