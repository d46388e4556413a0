/*
 * Checks how a message announced by the server is requested, shown in a popup and counted as read.
 * A status names the message id, the refresh asks the server for its content, and closing the
 * popup raises the count kept in activeRemoteMessages. A test that needs a reply sets answer, the
 * handler that plays the server, before it calls Inform, since the request goes out from there.
 */
namespace Hexbanner.Tests;

public class InformingTests : SessionTest
{
    private static void Inform(string records)
    {
        player.cache.StatusFromJson(
            (JObject)JValue.FromJson($$"""{"informing": {"message": 5}, "activeRemoteMessages": {{records}}}""")!, update: true);
        player.cache.informing.RefreshInforming();
    }

    /// <summary>
    /// The request carries the count so far: 0 without a record, 3 from the record, and -1 from a
    /// record that lacks shows. Closing the popup adds one, which gives 1, 4 and 0.
    /// </summary>
    [Theory]
    [InlineData("[]", 0, """[{"id":5,"shows":1}]""")]
    [InlineData("""[{"id":5,"shows":3}]""", 3, """[{"id":5,"shows":4}]""")]
    [InlineData("""[{"id":5}]""", -1, """[{"id":5,"shows":0}]""")]
    public void AMessageOfTheServerIsCountedWhenThePlayerHasReadIt(string records, int told, string after)
    {
        answer = (_, form, request) =>
        {
            received.Add(form);
            request.Answer((JObject)JValue.FromJson(
                """{"result": {"data": {"text": "There is news.", "btn": "Good", "icon": "warrior"}}}""")!);
        };
        Inform(records);
        Assert.Equal(told, Assert.Single(received).Int("shows"));
        // A change of the scene has taken it away, so it comes again.
        EngineObject.DestroyImmediate(EngineObject.FindObjectOfType<InformingPopup>()!.gameObject);
        // Destroying the popup is not closing it, so the records must still equal the input here.
        // Only the Close after the next refresh counts.
        RunSeconds(1);
        Assert.Equal(records, player.cache.activeRemoteMessages!.ToJson());
        player.cache.informing.RefreshInforming();
        EngineObject.FindObjectOfType<InformingPopup>()!.Close();
        RunSeconds(1);
        Assert.Equal(after, player.cache.activeRemoteMessages!.ToJson());
        Assert.True(player.shouldSave);
    }

    [Theory]
    [InlineData("""{"userId": "8"}""", 0)]
    [InlineData("""{"userId": "7", "registration": 1}""", 1)]
    public void AnotherAccountHasNotReadTheAnnouncement(string status, int shows)
    {
        // One showing is stored for user 7. A status for user 8 then drops it to 0, while one that
        // names user 7 again keeps the 1.
        player.cache.StatusFromJson((JObject)JValue.FromJson("""{"userId": "7", "activeRemoteMessages": [{"id": 5, "shows": 1}]}""")!, update: false);
        player.cache.StatusFromJson((JObject)JValue.FromJson(status)!, update: true);
        Assert.Equal(shows, player.cache.informing.GetActiveMessage(5).shows);
    }

    [Fact]
    public void AnIncompleteAnnouncementIsNotShown()
    {
        // The reply lacks btn. The message is then neither shown nor entered in the records, so it
        // does not count as read.
        answer = (_, _, request) =>
            request.Answer((JObject)JValue.FromJson("""{"result": {"data": {"text": "There is", "icon": "warrior"}}}""")!);
        Inform("[]");
        Assert.Null(EngineObject.FindObjectOfType<InformingPopup>());
        Assert.Empty(player.cache.activeRemoteMessages!);
    }

    [Fact]
    public void AMessageThatArrivesWhileTheScreenIsOpenIsRequestedOnce()
    {
        answer = (_, form, request) =>
        {
            received.Add(form);
            request.Answer([]);
        };
        Inform("[]");
        player.cache.informing.ShowNew();
        Assert.Single(received);
        // A new id causes one more request. The repeated ShowNew calls add none, neither for 5 nor
        // for 6, so the ids sent are exactly 5 and 6.
        player.cache.StatusFromJson((JObject)JValue.FromJson("""{"informing": {"message": 6}}""")!, update: true);
        player.cache.informing.ShowNew();
        player.cache.informing.ShowNew();
        Assert.Equal([5, 6], received.Select(form => form.Int("id")));
    }
}
