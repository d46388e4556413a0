/*
 * Checks how a connection numbers, repeats and acknowledges commands, by comparing the exact texts
 * that the peer has heard. The constructor sets the delivery rules, connects and takes the Open
 * event, so the tests begin with an empty queue. A command named in commandsToDeliver gets an id
 * and stays pending until it is acknowledged; "ready" isn't named and goes out unchanged.
 */
namespace Hexbanner.Tests;

public class NetworkConnectionTests : GameTest
{
    private readonly Peer peer = new();
    private readonly NetworkConnection connection;

    public NetworkConnectionTests()
    {
        Player.current.cache.vars.raw = new JObject
        {
            ["commandsToDeliver"] = new JArray { "ad" },
            ["attemptsToReconnect"] = 3,
            ["waitTimeReconnectSeconds"] = 2,
        };
        connection = new NetworkConnection(peer.socket, reconnectionAvailable: true).Connect();
        Assert.Equal(NetworkEventType.Open, Next());
    }

    public override void Dispose()
    {
        base.Dispose();
        WebSocketConnection.Use(null);
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Takes one event from the queue, after the peer has said the message if there is one. Null
    /// means that nothing is waiting.
    /// </summary>
    private NetworkEventType? Next(string? message = null)
    {
        if (message is not null)
            peer.Say(message);
        return connection.GetEvent(out var happened) ? happened.type : null;
    }

    private void Decide() => connection.Send(new JObject { ["c"] = "ad" }, NetworkConnection.MainQueue);

    [Fact]
    public void CommandsAreRepeatedUntilTheyAreAcknowledged()
    {
        // The session tells the connection its own index, so just acknowledgements with p 1 apply
        // to its commands.
        Next("""{"c":"session","index":1}""");
        Decide();
        Decide();
        connection.Send(new JObject { ["c"] = "ready" }, NetworkConnection.MainQueue);
        // Acknowledgements to other players are ignored, and so are late ones.
        Next("""{"c":"delivered","id":1,"p":0}""");
        Next("""{"c":"delivered","id":0,"p":1}""");
        Decide();
        // An acknowledgement covers all earlier ids too: 2 also settles 1, so the next batch holds
        // 3 alone.
        Next("""{"c":"delivered","id":2,"p":1}""");
        Next("""{"c":"delivered","id":0,"p":1}""");
        Decide();
        Assert.Equal(
            [
                """{"0":{"c":"ad","id":0}}""", """{"0":{"c":"ad","id":0},"1":{"c":"ad","id":1}}""", """{"c":"ready"}""",
                """{"1":{"c":"ad","id":1},"2":{"c":"ad","id":2}}""", """{"3":{"c":"ad","id":3}}""",
            ],
            peer.heard);
    }

    [Fact]
    public void CommandsOfEachSenderAreHandledOnceAndInOrder()
    {
        // Each sender has his own count. After 0 from sender 0, a repeated 0 and a premature 2 are
        // dropped, and so is 1 from sender 3, whose 0 hasn't come. Only accepted commands are
        // acknowledged.
        Assert.Equal(NetworkEventType.Message, Next("""{"c":"ad","id":0,"p":0}"""));
        Assert.Equal(NetworkEventType.MessageIgnored, Next("""{"c":"ad","id":0,"p":0}"""));
        Assert.Equal(NetworkEventType.MessageIgnored, Next("""{"c":"ad","id":2,"p":0}"""));
        Assert.Equal(NetworkEventType.MessageIgnored, Next("""{"c":"ad","id":1,"p":3}"""));
        Assert.Equal(NetworkEventType.MessageIgnored, Next("""{"c":"ad","id":1,"p":"x"}"""));
        Assert.Equal(NetworkEventType.Message, Next("""{"c":"ad","id":1,"p":0}"""));
        Assert.Equal(["""{"c":"delivered","id":0,"p":0}""", """{"c":"delivered","id":1,"p":0}"""], peer.heard);
        // All other messages are passed on.
        foreach (var message in new[] { "nonsense", "[]", """{"c":{}}""", """{"c":"delivered","id":"x"}""", """{"c":"ready","sid":5}""" })
            Assert.Equal(NetworkEventType.Message, Next(message));
        Assert.Null(Next());
    }

    [Fact]
    public void AReconnectedSocketResendsPendingCommands()
    {
        // The connection keeps these two values and identifies itself with them when it
        // reconnects.
        Next("""{"c":"ready","sid":"room","secretId":"me"}""");
        peer.isDown = true;
        var failed = false;
        Player.current.hostBehaviour.StartCoroutine(connection.SoftDisconnect(() => failed = true));
        // Sent while the socket is down, so the peer hears it only after "reconnected", behind the
        // request to reconnect.
        Decide();
        Assert.Equal(NetworkEventType.MessageIgnored, Next());
        RunSeconds(3);
        peer.isDown = false;
        RunSeconds(2);
        peer.Say("""{"c":"reconnected"}""");
        Run(2);
        Assert.Equal(
            ["""{"c":"reconnect","sid":"room","secretId":"me"}""", """{"0":{"c":"ad","id":0}}"""], peer.heard);
        Assert.True(connection.networkStable);
        // A successful reconnect stops the countdown.
        RunSeconds(20);
        Assert.False(connection.forceDisconnect || failed);

        // This time the peer stays down, so the three attempts run out and the callback reports
        // the failure.
        peer.isDown = true;
        Player.current.hostBehaviour.StartCoroutine(connection.SoftDisconnect(() => failed = true));
        RunSeconds(20);
        Assert.True(failed);
    }
}
