using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>A fake server for live battles, whose messages are sent by the test.</summary>
public sealed class Peer
{
    private Action<int, int, string?> tell = (_, _, _) => { };

    public Peer()
    {
        socket = new MemorySocket("ws://test/live", Dial);
        WebSocketConnection.Use(url => new MemorySocket(url, Dial));
    }

    public WebSocketConnection socket { get; }

    /// <summary>All messages of the game, over all sockets.</summary>
    public List<string> heard { get; } = [];

    /// <summary>The codes with which the game has closed sockets.</summary>
    public List<int> closed { get; } = [];

    /// <summary>New sockets fail to open.</summary>
    public bool isDown { get; set; }

    public void Say(string message) => tell((int)WebSocketEventType.Message, 0, message);

    public void Close(int code) => tell((int)WebSocketEventType.Close, code, "");

    private (Action<string>, Action<int>) Dial(Action<int, int, string?> hear)
    {
        tell = hear;
        hear((int)(isDown ? WebSocketEventType.Close : WebSocketEventType.Open), isDown ? 1006 : 0, null);
        return (heard.Add, closed.Add);
    }
}
