/*
 * Fills the clan popups with made-up data, so that each can be shown without a server. An example
 * first calls Begin, which opens a sample game and writes the player's clan, role and permissions
 * into his cache. It then spawns a popup, sets its fields and hands it a reply made by MakeClan or
 * MakeList, or an offer written as JSON. The parts share ids that must agree: the clan's Id, the
 * events 11 and 12, and the player's own user id in the member list.
 */
namespace Hexbanner;

/// <summary>A sample clan, and the examples of the clan popups.</summary>
internal static class ClanSamples
{
    /// <summary>
    /// Entry 2 of MakeList gets the same id, so the third clan of the ladder is the player's own.
    /// </summary>
    private const int Id = 7;

    /// <summary>
    /// MakeMember picks an entry by number, modulo the length. The prefix "[AI]" is what sets isBot
    /// there, and entry 2 has the same name as the player's own entry.
    /// </summary>
    private static readonly (string Name, string Skin)[] people =
    [
        ("Mirelle", "KnightsAdept"), ("Borgan the Unwashed", "DwarfCommon"), ("Faelar", "ElvesCommon"), ("Gruk", "OrcsPeaceful"),
        ("Sanna", "NorthernStudent"), ("Redwyn", "PiratesCommon"), ("Osric", "AcademyCommon"), ("[AI] Hesper Fox", "RoguesCommon"),
        ("Old Nan", "UndeadCommon"), ("Пётр Великолепный", "DemonsCommon"), ("Yara", "RoguesArabic"), ("Zoltan", "OrcsDark"),
    ];

    /// <summary>
    /// Looked up at each use, so it follows a change of Player.current.
    /// </summary>
    private static Player player => Player.current;

    /// <summary>Makes the player a member of the sample clan.</summary>
    public static void Begin(ClanRole? role, ClanPermissions permissions = ClanPermissions.None)
    {
        ExampleGround.Show();
        SampleGame.Open(player);
        // The cache is emptied before the new record is read, so that an earlier example leaves
        // nothing behind. Id 0 means no clan, which is what ClanTabs tests; the role is then 0
        // too, and says nothing by itself.
        player.cache.clans.Reset();
        player.cache.clans.ReadJson(new JObject
        {
            ["id"] = role is null ? 0 : Id,
            ["role"] = (int)(role ?? 0),
            ["permissions"] = (int)permissions,
            ["maxSize"] = 20,
        }, update: true);
    }

    /// <summary>A sample reply to "getClan".</summary>
    public static JObject MakeClan(int members, ClanRole? own, ClanPermissions permissions, string info = "", string type = "Stars")
    {
        // The player is member 2, so a clan with a role for him needs at least 3 members. Up to 12
        // members have different names and positive scores; member 13 would get 61 - 65 = -4
        // stars.
        var list = new JArray();
        for (var i = 0; i < members; i++)
            list.Add(MakeMember(i, own));
        // Read once, so that timeNow and both events agree. The running event ends in 2.3 days and
        // lasts 7, so it began 4.7 days ago, just when the previous one ended.
        var now = Clock.utcNow;
        return new JObject
        {
            ["id"] = Id,
            ["name"] = "Order of the Oak",
            ["rating"] = 12340,
            ["info"] = info,
            ["language"] = "en",
            ["minRating"] = 400,
            ["entry"] = 0,
            ["permissions"] = (int)permissions,
            ["participants"] = list,
            ["prevExtraData"] = new JArray(),
            ["stars"] = 347,
            ["eventValue"] = 61,
            ["prevStars"] = 512,
            ["prevEventValue"] = 90,
            ["topPlayersCount"] = 5,
            ["rewardedPlayersCount"] = 3,
            ["lowRewardedPlayersCount"] = 6,
            ["currentEvent"] = MakeEvent(12, type, now.AddDays(2.3)),
            ["previousEvent"] = MakeEvent(11, type, now.AddDays(-4.7)),
            ["timeNow"] = now,
            ["createdOn"] = "2 Mar 2026",
            ["countUnreadMessages"] = 3,
            ["clanAdMaxViews"] = 50,
            ["clanAdOutdate"] = 259200,
        };
    }

    /// <summary>
    /// Scores fall with the number, so the list comes out with the best member first. Member 0 has
    /// 61 stars and member 11 has 6.
    /// </summary>
    private static JValue MakeMember(int number, ClanRole? own)
    {
        // Without a role of his own the player isn't in the clan, and member 2 is an ordinary one.
        var isOwn = own is not null && number == 2;
        var (name, skin) = people[number % people.Length];
        // Member 0 steps down to vice-leader if the player leads, so that the clan keeps a single
        // leader.
        var role = isOwn ? own!.Value : number switch
        {
            0 => own == ClanRole.Leader ? ClanRole.ViceLeader : ClanRole.Leader,
            1 => ClanRole.ViceLeader,
            3 => ClanRole.Elder,
            11 => ClanRole.Candidate,
            _ => ClanRole.Member,
        };
        return new JObject
        {
            ["id"] = isOwn ? player.userId : 1000 + number,
            ["name"] = isOwn ? "Faelar" : name,
            ["isBot"] = name.StartsWith("[AI]", StringComparison.Ordinal),
            ["skin"] = skin,
            ["join"] = "5 Mar 2026",
            ["rating"] = 2140 - 137 * number,
            ["role"] = (int)role,
            ["stars"] = 61 - 5 * number,
            ["eventValue"] = 14 - number,
            ["prevEventStarsValue"] = number > 8 ? 0 : 80 - 9 * number,
            ["lastContribution"] = 400000 + 7000 * number,
            ["resources"] = 12 * number,
            ["isOnline"] = number % 3 == 0,
            ["inBattle"] = number == 3,
            ["timeLapse"] = 5000 * number,
        };
    }

    /// <summary>
    /// The type must be the name of a ChestClanType, and the tables must pass
    /// ChestClanEventScored.ReadChest: weightSlots with rows of equal length, and amountUnit with
    /// rows as long as those of numSlots. Otherwise the event is read as one without a chest. With
    /// this chestTable, 347 stars reach the second chest and 512 the third.
    /// </summary>
    private static JObject MakeEvent(int id, string type, DateTime end) => new()
    {
        ["id"] = id,
        ["type"] = type,
        ["activeFrom"] = end.AddDays(-7),
        ["activeTo"] = end,
        ["data"] = JValue.FromJson(
            """
            {
                "icon": "chest3", "chestTable": [100, 300, 500, 620, 700], "weightSlots": [[70, 30]], "numSlots": [[1]], "amountUnit": [[4]],
                "starsForOnlineWin": 3, "maxAmountOnlineWin": 15, "raidbossStars": 3, "maxAmountOnlineKills": 60
            }
            """),
    };

    /// <summary>
    /// ShowOther passes an id to look at another clan; the others leave it at 0 and show the
    /// player's own.
    /// </summary>
    private static ClansPopupClan Open(JObject clan, int id = 0)
    {
        var popup = Popup.Spawn(Popup.Prototype<ClansPopupClan>());
        popup.clanId = id;
        SampleReplies.Give(popup, "getClan", clan);
        return popup;
    }

    /// <summary>
    /// The twelve lowest bits, 4095. A permission with a higher bit would be missing here until the
    /// shift is raised.
    /// </summary>
    private const ClanPermissions All = (ClanPermissions)((1 << 12) - 1);

    /// <summary>Sets the player's state to one in which he hasn't opened the chest of the last event yet.</summary>
    private static void LetChestWait() => player.chestClan.ReadJson(new JObject { ["currentId"] = 11, ["collectedId"] = 5, ["isCollected"] = true });

    /// <summary>
    /// Event 11 is the previous one in MakeClan and 12 the running one, so no chest is left to
    /// open. The ids must change together with those in MakeClan.
    /// </summary>
    private static void CollectChest() => player.chestClan.ReadJson(new JObject { ["currentId"] = 12, ["collectedId"] = 11, ["isCollected"] = true });

    /// <summary>
    /// Twelve members are needed to include number 11, the candidate whom the leader can judge.
    /// </summary>
    [Example("clan")]
    private static void ShowOwn()
    {
        Begin(ClanRole.Leader, All);
        CollectChest();
        Open(MakeClan(12, ClanRole.Leader, All, "We meet at the oak. Bring a chair, and something to put on the table."));
    }

    /// <summary>
    /// A candidate has a clan id but lacks the Gameplay permission, so ClanTabs gives him the tabs
    /// without a chat.
    /// </summary>
    [Example("clan-candidate")]
    private static void ShowCandidate()
    {
        Begin(ClanRole.Candidate);
        Open(MakeClan(4, ClanRole.Candidate, ClanPermissions.None));
    }

    /// <summary>
    /// Reads the record directly and taps the help of its event, without opening the clan popup.
    /// The type has to be one with a chest, because HelpButtonTap does nothing in the base class.
    /// </summary>
    [Example("clan-help")]
    private static void ShowHelp()
    {
        Begin(ClanRole.Leader, All);
        var clan = ClansPopupClan.Clan.Read(MakeClan(12, ClanRole.Leader, All, type: "StarsOnlineKills"));
        clan.currentClanEvent.HelpButtonTap(clan);
    }

    /// <summary>
    /// The previous event counts 512 stars, which reach the third chest. The collected id 5 is
    /// older than event 11, so its chest is still due.
    /// </summary>
    [Example("clan-chest-waits")]
    private static void ShowWaitingChest()
    {
        Begin(ClanRole.Member, ClanPermissions.Gameplay);
        LetChestWait();
        Open(MakeClan(4, ClanRole.Member, ClanPermissions.Gameplay, type: "StarsOnlineWin"));
    }

    /// <summary>
    /// The cache says that the player has no clan, and the member list lacks his id, so his own
    /// contribution counts as 0.
    /// </summary>
    [Example("clan-other")]
    private static void ShowOther()
    {
        Begin(null);
        Open(MakeClan(9, null, ClanPermissions.None, "No dragons, please. We have had trouble with the landlord."), Id);
    }

    /// <summary>
    /// Member 1 is a vice-leader, a role for which each table of ClansConfiguration names a
    /// permission.
    /// </summary>
    [Example("clan-member")]
    private static void ShowSettings()
    {
        Begin(ClanRole.Leader, All);
        var popup = Popup.Spawn(Popup.Prototype<ClansPopupSetting>());
        popup.member = ClansPopupClan.Participant.Read(MakeMember(1, null));
        popup.playerCurrentRole = ClanRole.Leader;
        popup.law = All;
    }

    /// <summary>
    /// The founding date and the rating repeat those of MakeClan by hand, since this popup gets
    /// plain fields and no reply.
    /// </summary>
    [Example("clan-rules")]
    private static void ShowRules()
    {
        Begin(ClanRole.Leader, All);
        player.UpdateRemoteStatus(new JObject { ["vars"] = new JObject { ["clanAdAvailable"] = true } }, update: true);
        var popup = Popup.Spawn(Popup.Prototype<ClansPopupInfo>());
        popup.laws = All;
        popup.minRating = 400;
        popup.foundedDate = "2 Mar 2026";
        popup.leaderAbsenceInDays = 12;
        popup.clanLanguageOrigin = "--";
    }

    /// <summary>
    /// Leaves the laws unset, unlike the example above, because the player only looks on.
    /// </summary>
    [Example("clan-rules-others")]
    private static void ShowRulesOfOthers()
    {
        Begin(null);
        var popup = Popup.Spawn(Popup.Prototype<ClansPopupInfo>());
        popup.isObserving = true;
        popup.entryType = ClanEntryType.Premoderated;
        popup.foundedDate = "2 Mar 2026";
    }

    /// <summary>
    /// The number 3 fits the previous event: GetNumChest(512) returns index 2, and ConfigurePopup
    /// adds one.
    /// </summary>
    [Example("clan-chest")]
    private static void ShowChest()
    {
        Begin(ClanRole.Member, ClanPermissions.Gameplay);
        var popup = Popup.Spawn(Popup.Prototype<ClansPopupChest>());
        popup.clan = ClansPopupClan.Clan.Read(MakeClan(12, ClanRole.Member, ClanPermissions.Gameplay));
        popup.numChest = 3;
    }

    [Example("clans")]
    private static void ShowClans() => ShowList("Kettle Guard", "Muddy Boots", "Лунная тропа", "Porridge Watch", "Last to Leave", "Thistle Crown");

    /// <summary>
    /// The reply holds an empty array of clans, not a missing one.
    /// </summary>
    [Example("clans-none")]
    private static void ShowNoClans() => ShowList();

    private static void ShowList(params string[] names)
    {
        Begin(null);
        var popup = Popup.Spawn(Popup.Prototype<ClansPopupClans>());
        SampleReplies.Give(popup, "listClans", new JObject { ["clans"] = MakeList(names) });
    }

    /// <summary>
    /// Values fall with the index, so names must be given from best to worst. Stars stay positive
    /// for 16 names; the 17th would get 620 - 656 = -36.
    /// </summary>
    private static JArray MakeList(IEnumerable<string> names) => names.Select((name, i) => (JValue)new JObject
    {
        ["id"] = i + 5,
        ["name"] = name,
        ["stars"] = 620 - 41 * i,
        ["eventValue"] = 80 - 4 * i,
        ["size"] = 7 + i % 9,
        ["minRating"] = 100 * (i % 4),
        ["type"] = i % 2,
        ["rating"] = 23400 - 1370 * i,
    }).ToJArray();

    [Example("clan-new")]
    private static void ShowCreate()
    {
        Begin(null);
        Popup.Spawn(Popup.Prototype<ClansPopupCreate>());
    }

    /// <summary>
    /// The cache is cleared before the popup is spawned, so that a ladder kept from before can't
    /// take the place of the sample. "Order of the Oak" must stay third, where MakeList gives it
    /// the id of the player's clan.
    /// </summary>
    [Example("clans-best")]
    private static void ShowLadder()
    {
        Begin(ClanRole.Member, ClanPermissions.Gameplay);
        ClansPopupTop.ClearCache();
        var popup = Popup.Spawn(Popup.Prototype<ClansPopupTop>());
        popup.countUnreadMessages = 3;
        SampleReplies.Give(popup, "getClansLadder", new JObject
        {
            ["eventType"] = "StarsOnlineWin",
            ["locale"] = "en",
            ["isCluster"] = player.isGlobalTop,
            ["ladder"] = MakeList(["Seven Anvils", "Quiet Thunder", "Order of the Oak", .. Enumerable.Range(1, 9).Select(i => $"Goose Company {i}")]),
        });
    }

    [Example("clan-ad")]
    private static void ShowAd() => ShowAd(access: 1);

    [Example("clan-ad-money")]
    private static void ShowAdForMoney() => ShowAd(access: 0);

    /// <summary>
    /// The two examples differ only in clanAdAccess, which is set before the popup is spawned. The
    /// views and the outdate value repeat those of MakeClan.
    /// </summary>
    private static void ShowAd(int access)
    {
        Begin(ClanRole.Leader, All);
        player.UpdateRemoteStatus(new JObject { ["vars"] = new JObject { ["clanAdAccess"] = access } }, update: true);
        var popup = Popup.Spawn(Popup.Prototype<ClansPopupAd>());
        popup.clanAdMaxViews = 50;
        popup.clanAdOutdate = 259200;
        SampleProducts.Give(popup);
        SampleReplies.Give(popup, "getClanAdOffer", (JObject)JValue.FromJson(
            """{"diamondsCost": 30, "offerData": [{"id": 905, "type": "clanAd", "priority": 5, "product": "clan_ad"}]}""")!);
    }

    /// <summary>
    /// The first offer has a bonus of 0, so the popup shows one without a bonus beside two that
    /// have it.
    /// </summary>
    [Example("clan-gift")]
    private static void ShowGift()
    {
        Begin(ClanRole.Member, ClanPermissions.Gameplay);
        var popup = Popup.Spawn(Popup.Prototype<ClansPopupGift>());
        popup.playerName = "Borgan";
        SampleProducts.Give(popup);
        SampleReplies.Give(popup, "getClanGiftOffer", (JObject)JValue.FromJson(
            """
            {"offerData": [
                {"id": 906, "type": "clanGift", "product": "gift_1", "data": {"amount": 10, "bonus": 0}},
                {"id": 907, "type": "clanGift", "product": "gift_2", "data": {"amount": 30, "bonus": 3}},
                {"id": 908, "type": "clanGift", "product": "gift_3", "data": {"amount": 60, "bonus": 8}}]}
            """)!);
    }
}
