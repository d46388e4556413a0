namespace Hexbanner.Tests;

public class MatchingTests : SessionTest
{
    /// <summary>The popup of a search that never ends could only be left by closing the game.</summary>
    [Theory]
    [InlineData("""{"wait": {}}""")]
    [InlineData("""{"endpoint": "ws://127.0.0.1:1", "registration": "a", "reconnectionAvailable": []}""")]
    [InlineData("""{"endpoint": "ws://127.0.0.1:1", "registration": "a", "timeout": "soon"}""")]
    public void ASearchEndsAfterAnUnreadableReply(string reply)
    {
        Accept(reply);
        using var search = new DuelsMatching(DuelsBattleMode.Classic, DuelsBattleSide.Unknown, trimLeadership: false);
        search.Connect();
        Assert.True(HeadlessHost.RunUntil(() => search.IsCompleted, 100));
        Assert.False(search.IsSuccess);
    }
}
