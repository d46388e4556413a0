/*
 * Checks how a search for an opponent ends when something goes wrong: an unreadable reply, an
 * invitation that has lapsed, a lost connection or a silent server. A search first sends a
 * request, whose reply names an endpoint, and then opens a socket there. The tests prepare both
 * stages before they start the search, the reply with Accept or answer and the socket with
 * WebSocketConnection.Use. Some then watch the search itself, others the alert that the popup
 * shows to the player.
 */
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

public class MatchingTests : SessionTest
{
    /// <summary>
    /// The search advances only while frames run, and the caller has to dispose of it.
    /// </summary>
    private static DuelsMatching Search()
    {
        var search = new DuelsMatching(DuelsBattleMode.Classic, DuelsBattleSide.Unknown, trimLeadership: false);
        search.Connect();
        return search;
    }

    public override void Dispose()
    {
        WebSocketConnection.Use(null);
        base.Dispose();
    }

    /// <summary>The popup of a search that never ends could only be left by closing the game.</summary>
    [Theory]
    [InlineData("""{"wait": {}}""")]
    [InlineData("""{"endpoint": "ws://127.0.0.1:1", "registration": "a", "reconnectionAvailable": []}""")]
    [InlineData("""{"endpoint": "ws://127.0.0.1:1", "registration": "a", "timeout": "soon"}""")]
    public void ASearchEndsAfterAnUnreadableReply(string reply)
    {
        // Each reply is valid JSON with one value of the wrong type, such as a text as the
        // timeout. So it fails when the values are read, not when the text is parsed.
        Accept(reply);
        using var search = Search();
        Assert.True(HeadlessHost.RunUntil(() => search.IsCompleted, 100));
        Assert.False(search.IsSuccess);
    }

    /// <summary>
    /// The battle begins without him while he answers the invitation, or while he already waits for it. Or his friend leaves meanwhile.
    /// </summary>
    [Theory]
    [InlineData(null, "TooLate")]
    [InlineData("""{"c":"cancel"}""", "TooLate")]
    [InlineData("""{"c":"cancel","isCalledOff":true}""", "CalledOff")]
    public void WhoAcceptsAnInvitationInVainIsToldWhy(string? end, string text)
    {
        // This server opens at once and answers whatever the game sends with all three messages,
        // so the end arrives right after the player has joined.
        WebSocketConnection.Use(url => new MemorySocket(url, tell =>
        {
            tell((int)WebSocketEventType.Open, 0, null);
            return (_ =>
            {
                foreach (var message in (string[])["""{"c":"registered"}""", """{"c":"joined","players":[{"id":3}]}""", end!])
                    tell((int)WebSocketEventType.Message, 0, message);
            }, _ => { }
            );
        }));
        Accept("""{"endpoint": "ws://127.0.0.1", "registration": "a"}""");
        // Here the request itself fails and no endpoint is known, so the socket above, which would
        // send the null, isn't reached.
        if (end is null)
            answer = (_, _, request) => request.Fail(new RemoteError("not_found"));
        PvpMatchingPopup.Create(new DuelsMatching(
            DuelsBattleMode.Classic, DuelsBattleSide.Unknown, trimLeadership: true, eventId: 0, duelId: 7, friendlyPvp: true));
        AlertPopup? alert = null;
        Assert.True(HeadlessHost.RunUntil(() => (alert = EngineObject.FindObjectOfType<AlertPopup>()) != null, 1000));
        Assert.Equal(Localization.GetMessage("PvpMatchingPopup." + text), alert!.message);
    }

    /// <summary>The server is stopped before the search, or while the player waits for others.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoLosesTheConnectionIsToldSo(bool isWaiting)
    {
        // The server confirms the registration and closes the socket directly afterwards, with
        // 1001, the standard code for an endpoint that goes away.
        WebSocketConnection.Use(url => new MemorySocket(url, tell =>
        {
            tell((int)WebSocketEventType.Open, 0, null);
            return (_ =>
            {
                tell((int)WebSocketEventType.Message, 0, """{"c":"registered"}""");
                tell((int)WebSocketEventType.Close, 1001, "");
            }, _ => { }
            );
        }));
        Accept("""{"endpoint": "ws://127.0.0.1", "registration": "a"}""");
        // Failing with "http_error" must lead to the same text as the closed socket, whereas
        // "not_found" means that the invitation has lapsed.
        if (!isWaiting)
            answer = (_, _, request) => request.Fail(new RemoteError("http_error"));
        PvpMatchingPopup.Create(new DuelsMatching(
            DuelsBattleMode.Classic, DuelsBattleSide.Unknown, trimLeadership: true, eventId: 0, duelId: 0, friendlyPvp: true));
        AlertPopup? alert = null;
        Assert.True(HeadlessHost.RunUntil(() => (alert = EngineObject.FindObjectOfType<AlertPopup>()) != null, 1000));
        Assert.Equal(Localization.GetMessage("UnitRefill.NoConnection"), alert!.message);
    }

    [Fact]
    public void ACancelledSearchEndsWhenTheRealtimeServerIsSilent()
    {
        // This socket never reports that it is open, so the search stays in Connecting, and Cancel
        // must finish it without any answer.
        WebSocketConnection.Use(url => new MemorySocket(url, _ => (_ => { }, _ => { })));
        Accept("""{"endpoint": "ws://127.0.0.1", "registration": "a", "enemy": {"army": []}}""");
        using var search = Search();
        Assert.True(HeadlessHost.RunUntil(() => search.State == DuelsMatchingState.Connecting, 100));
        search.Cancel();
        Assert.True(HeadlessHost.RunUntil(() => search.IsCompleted, 2000));
        Assert.Equal(DuelsMatchingState.Canceled, search.State);
    }
}
