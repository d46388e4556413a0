/*
 * Tests the cache of what the server has told about the player: account, variables, clans, offers
 * and events. StatusFromJson applies a reply, where update decides whether variables that the
 * reply does not name keep their values or return to their defaults. FromJson and ToJson store the
 * whole cache and restore it. The tests share the cache of Player.current and mostly apply one
 * status after another, so the order of the calls matters.
 */
namespace Hexbanner.Tests;

public class PlayerCacheTests : GameTest
{
    private static PlayerCache cache => Player.current.cache;
    private static PlayerCacheVars vars => cache.vars;

    private static JObject Json(string text) => (JObject)JValue.FromJson(text)!;

    [Fact]
    public void VariablesHaveTheValuesThatTheServerSentLast()
    {
        Assert.Equal(
            (4, 0.5f, true, 5),
            (vars.aiBattleMinRound, vars.aiBattleGoldFactor, vars.unitsRefillEnable, vars.unitRefillSlotsCount));
        Assert.Null(vars.externalShopPlatforms);
        // A value is fitted to its variable: 4.7 becomes 4, and null turns a boolean off although
        // its default is true. The slots count stays at 5 when 3 is sent, while the 8 sent further
        // down is taken.
        cache.StatusFromJson(Json("""{"vars": {"aiBattleMinRound": 4.7, "aiBattleGoldFactor": 10, "unitsRefillEnable": null, "unitRefillSlotsCount": 3}}"""), update: false);
        Assert.Equal(
            (4, 10f, false, 5),
            (vars.aiBattleMinRound, vars.aiBattleGoldFactor, vars.unitsRefillEnable, vars.unitRefillSlotsCount));

        // With update the factor 10 from the status before remains. The status after this one has
        // no vars at all and must not disturb the variables either.
        cache.StatusFromJson(Json("""{"vars": {"unitRefillSlotsCount": 8, "FreeChestResDropStartLevel": 9, "itemsMulticraftMode": -1}}"""), update: true);
        cache.StatusFromJson(Json("""{"rating": 5}"""), update: true);
        Assert.Equal(
            (10f, 8, 9, -1),
            (vars.aiBattleGoldFactor, vars.unitRefillSlotsCount, vars.freeChestResDropStartLevel, vars.itemsMulticraftMode));

        // Without update an empty status brings back the defaults, here 0.5, 5 and 6.
        cache.StatusFromJson(new JObject(), update: false);
        Assert.Equal((0.5f, 5, 6), (vars.aiBattleGoldFactor, vars.unitRefillSlotsCount, vars.freeChestResDropStartLevel));
    }

    [Fact]
    public void AVariableWithAnInvalidValueHasItsDefault()
    {
        // A number sent as text is accepted for medalsToUnlock, but not for maxLevel, which falls
        // back to 30. The valid primaryMaxLevel beside it still counts, so one bad entry does not
        // spoil the whole restrictions object. Lists with bad elements are dropped: blessLevels is
        // null and no league is found.
        cache.StatusFromJson(Json("""
            {"vars": {
                "medalsToUnlock": "10", "maxAmountMedals": -1, "duelXPFactor": [], "unitsRefillEnable": "no", "blessLevels": [0, "60"],
                "leagues": [{"RatingMin": "0"}], "restrictions": {"maxLevel": "60", "primaryMaxLevel": 11}, "topEquipment": 5
            }}
            """), update: false);
        Assert.Equal((10, 2, 2f, true), (vars.medalsToUnlock, vars.maxAmountMedals, vars.duelXPFactor, vars.unitsRefillEnable));
        Assert.Equal((null, -1), (vars.blessLevels, Player.current.GetLeagueIndex()));
        Assert.Equal((30, 11), (Player.current.GetMaxLevel(), Player.current.GetPrimaryMaxLevel()));
        Assert.False(Player.current.IsTopEquip("x"));
    }

    [Theory]
    [InlineData("""{"rating": 9, "name": "Other", "vars": {"maxAmountMedals": 5}, "purchases": "many"}""")]
    [InlineData("""{"userId": "8", "offers": {"available": [{"id": 5, "type": "bundle"}]}, "informing": 7}""")]
    public void AStatusIsAppliedCompletelyOrNotAtAll(string reply)
    {
        // Both replies begin with valid entries and fail on a later one, purchases as text or
        // informing as a number. The valid ones must not stick, or the cache would mix two states,
        // in the second case even those of two accounts.
        cache.StatusFromJson(Json("""
            {"userId": "7", "name": "Aldwin", "rating": 700, "offers": {"available": [{"id": 4, "type": "bundle"}]}, "vars": {"maxAmountMedals": 3}}
            """), update: false);
        var before = cache.ToJson().ToJson();
        Assert.Throws<InvalidCastException>(() => cache.StatusFromJson(Json(reply), update: true));
        Assert.Equal(before, cache.ToJson().ToJson());
    }

    [Fact]
    public void StatusChangesOnlyWhatItNames()
    {
        cache.StatusFromJson(Json("""{"userId": "7", "name": "Aldwin", "rating": 700, "registrationTime": "2024-05-01T10:00:00Z", "isRegistered": true, "userEmail": "a@b.c"}"""), update: false);
        // An entry that is not named, such as userId or rating, keeps its value here even though
        // update is false. Of the named ones, an empty name reads as null, a null address as empty
        // text, and a time that cannot be parsed leaves the old time.
        cache.StatusFromJson(Json("""{"name": "", "userEmail": null, "registrationTime": "soon", "isRegistered": null, "offers": null, "clans": null}"""), update: false);
        Assert.Equal(("7", null, 700, false, ""), (cache.userId, cache.name, cache.rating, cache.isRegistered, cache.userEmail));
        Assert.Equal(new DateTime(2024, 5, 1, 10, 0, 0, DateTimeKind.Utc), cache.registerTimeUtc);
    }

    [Fact]
    public void TheStoredAccountIsRestoredCompletely()
    {
        cache.FromJson(Json("""
            {
              "remoteToken": "token", "remoteEmail": "a@b.c", "isReserved": true, "remoteReservePassword": "x",
              "status": {
                "userId": "7", "registration": 1, "reservedLogin": 1, "name": "Aldwin", "rating": 700, "purchases": 2, "recentPayment": 5,
                "newGameTime": "2024-05-01T10:00:00Z", "diamondToBlessing": 0.5, "reserveEmail": true, "seasonInit": true,
                "offers": {"available": [{"id": 4, "type": "bundle"}], "accepted": [7], "ended": [9]},
                "events": {"available": [{"id": 3, "type": "main", "to": "2030-01-01T00:00:00Z"}, {"id": 0, "type": "main"}]},
                "informing": {"message": 5}, "clans": {"id": 12, "name": "Wolves", "chatTimeouts": [5, 10.5], "chatMessagesPeriod": 7},
                "vars": {"maxAmountMedals": 3}, "activeRemoteMessages": [{"id": 5, "shows": 1}]
              },
              "tracking": {"reported": true, "store": "shop", "source": {"v": " friend ", "p": 2}, "friend": " "}
            }
            """));
        // The comparison starts from what the cache writes, not from the text above, because
        // reading tidies the input: the source is trimmed to "friend" and the event with id 0 is
        // dropped.
        var before = cache.ToJson().ToJson();
        Assert.Contains("\"source\":{\"v\":\"friend\",\"p\":2}", before, StringComparison.Ordinal);
        cache.Reset();
        // Makes sure that Reset really emptied the cache, so that the second FromJson has to
        // restore everything.
        Assert.Equal((null, 0, ""), (cache.remoteToken, cache.rating, cache.clans.name));
        cache.FromJson(Json(before));
        Assert.Equal(before, cache.ToJson().ToJson());
        Assert.Equal((1, 5, 12, 3), (cache.events.events.Count, cache.informing.id, cache.clans.id, cache.vars.maxAmountMedals));
    }

    [Theory]
    [InlineData("""{"id": 40, "lastIdMessages": 300, "maxIdMessages": 400}""", 0, 0)] // another clan's chat begins anew
    [InlineData("""{"id": 40, "maxIdMessages": 90}""", 90, 90)]
    [InlineData("""{"id": 12, "maxIdMessages": 400}""", 100, 400)]
    [InlineData("""{"name": null, "chestsTable": null}""", 100, 200)]
    public void TheLastReadClanMessageIsLimitedToTheNewestOne(string status, long read, long newest)
    {
        // The player has read up to 100 of 200. A newest message of 90 pulls the read one down to
        // 90, a newest of 400 leaves it at 100, and null entries change neither. The period count
        // of 0 is raised to 1.
        cache.clans.ReadJson(
            Json("""{"id": 12, "lastIdMessages": 100, "maxIdMessages": 200, "chatMessagesPerPeriod": 0}"""), false);
        cache.clans.ReadJson(Json(status), true);
        Assert.Equal(
            (read, newest, 1), (cache.clans.lastIdMessages, cache.clans.maxIdMessages, cache.clans.chatMessagesPerPeriod));
    }

    [Fact]
    public void OffersComeByImportanceAndParentsBeforeChildren()
    {
        // Counts how often the listeners of the offers are told. The status itself and two status
        // events follow, yet one notice is expected.
        var told = 0;
        cache.offers.onChanged.AddListener(_ => told++);
        cache.StatusFromJson(Json("""
            {"offers": {"available": [{"id": 4, "type": "bundle"}, {"id": 3, "type": "complexItem", "parentId": 2},
                {"id": 2, "type": "complexBundle"}, {"id": 1, "type": "diamonds", "priority": 1}, {"id": 5}, {"id": 0, "type": "bundle"}],
              "accepted": [7], "rejected": [7, 8, "9"], "ended": [8, 10]}}
            """), update: true);
        Player.current.onRemoteStatusChanged.Fire(Player.current);
        Player.current.onRemoteStatusChanged.Fire(Player.current);
        // Offer 1 leads by its priority, and 3 waits for its parent 2 although it was sent
        // earlier. Offer 5 has no type and the last one has id 0, so both are left out.
        Assert.Equal([1, 4, 2, 3], cache.offers.offers.Select(offer => offer.id));
        // An id in several lists takes the strongest status: 7 is accepted and rejected and counts
        // as accepted, 8 is rejected and ended and counts as rejected. The text "9" is no id, so 9
        // has no status.
        Assert.Equal(
            [OfferStatus.Accepted, OfferStatus.Rejected, OfferStatus.None, OfferStatus.Ended],
            new[] { 7, 8, 9, 10 }.Select(cache.offers.CheckOffer));
        Assert.Equal(1, told);
        // Accepting wins in either order: 8 moves from rejected to accepted, and 7 stays accepted
        // although it is now rejected as well.
        cache.offers.ReadJson(Json("""{"acceptedAdd": [8], "rejectedAdd": [7]}"""));
        Assert.Equal((OfferStatus.Accepted, OfferStatus.Accepted), (cache.offers.CheckOffer(7), cache.offers.CheckOffer(8)));
    }
}
