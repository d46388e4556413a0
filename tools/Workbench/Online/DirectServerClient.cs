/*
 * Turns a path, a content type and bytes into a POST request in memory, and returns what the
 * handler wrote as the reply.
 */
using System.Net;
using Hexbanner.Server;
using Microsoft.AspNetCore.Http;

namespace Hexbanner.Workbench;

/// <summary>Calls the HTTP request handler of the server directly, without a network.</summary>
public sealed class DirectServerClient(RequestHandler handler)
{
    public (int Status, string? Type, byte[] Body) Answer(string path, string type, byte[] body)
    {
        var reply = new MemoryStream();
        var context = new DefaultHttpContext
        {
            Request = { Method = "POST", Path = path, ContentType = type, ContentLength = body.Length, Body = new MemoryStream(body) },
            Connection = { RemoteIpAddress = IPAddress.Loopback },
            Response = { Body = reply },
        };
        var handled = handler.Handle(context);
        // The reply is read right below, so a handler that is still waiting counts as an error.
        if (!handled.IsCompleted)
            throw new InvalidOperationException("The server must answer within the call.");
        // It doesn't block, as the task has ended, but throws the handler's exception if it
        // failed.
        handled.GetAwaiter().GetResult();
        return (context.Response.StatusCode, context.Response.ContentType, reply.ToArray());
    }
}
