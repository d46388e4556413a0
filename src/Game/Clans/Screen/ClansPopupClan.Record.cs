namespace Hexbanner;

public sealed partial class ClansPopupClan
{
    /// <summary>A member of a clan.</summary>
    public sealed class Participant
    {
        public int id = -1;

        /// <summary>The date on which the member joined, as text.</summary>
        public string join = "";

        public string name = "";

        /// <summary>The skin of the member's hero; empty if unknown.</summary>
        public string skin = "";

        /// <summary>The member is an AI player.</summary>
        public bool isBot;

        public int rating = -1;

        /// <summary>Contributions to the running event: stars, and battles won or stacks killed.</summary>
        public int stars = -1, eventValue = -1;

        /// <summary>The pieces of resources that the member has given to others.</summary>
        public int resources = -1;

        public ClanRole role = ClanRole.Member;

        /// <summary>The contribution to the previous event.</summary>
        public int prevEventStarsValue;

        public bool isOnline, inBattle;

        /// <summary>Seconds since the member was last online.</summary>
        public int timeLapse = -1;

        /// <summary>Seconds since the last contribution to the previous event.</summary>
        public int lastContribution = -1;

        /// <summary>
        /// The level of the member's chest of the previous event, as text. Set by <see cref="ClansPopupChest"/>.
        /// </summary>
        public string chestLevel = "";

        /// <summary>An unknown role becomes the nearest known one.</summary>
        public static ClanRole ReadRole(JValue? obj) => (ClanRole)Math.Clamp(obj.Int("role"), 0, (int)ClanRole.End - 1);

        public static Participant Read(JValue? obj) => new()
        {
            id = obj.Int("id"),
            join = obj.String("join") ?? "",
            name = obj.String("name") ?? "",
            skin = obj.String("skin") ?? "",
            isBot = obj.Bool("isBot"),
            rating = obj.Int("rating"),
            stars = obj.Int("stars"),
            eventValue = obj.Int("eventValue"),
            resources = obj.Int("resources"),
            role = ReadRole(obj),
            prevEventStarsValue = obj.Int("prevEventStarsValue"),
            isOnline = obj.Bool("isOnline"),
            inBattle = obj.Bool("inBattle"),
            timeLapse = obj.Int("timeLapse"),
            lastContribution = obj.Int("lastContribution"),
        };
    }

    /// <summary>A clan as the server describes it.</summary>
    public sealed class Clan
    {
        public List<Participant> participant = [];

        /// <summary>The contributors to the previous event, including former members.</summary>
        public List<Participant> rewardedParticipant = [];

        public int id, rating;
        public string name = "";
        public int stars, prevStars, eventValue, prevEventValue;
        public int countUnreadMessages;

        /// <summary>The number of contributors that it takes before the best ones get bonus levels for their chests.</summary>
        public int topPlayersCount;

        /// <summary>Contributors up to the first number get two bonus levels, those up to the second get one.</summary>
        public int rewardedPlayersCount, lowRewardedPlayersCount;

        public string language = "";
        public DateTime timeNow;

        /// <summary>The PvP rating that players need to join; 0 for none.</summary>
        public int minRating;

        public ClanEntryType entry;
        public ClanPermissions permissions;

        /// <summary>The description of the clan.</summary>
        public string infoClan = "";

        public ChestClanEventBase currentClanEvent = new ChestClanEventNone();
        public ChestClanEventBase previousClanEvent = new ChestClanEventNone();
        public ChestClanEventBase upcomingClanEvent = new ChestClanEventNone();

        public static Clan Read(JObject obj)
        {
            var clan = new Clan
            {
                participant = [.. (obj.Array("participants") ?? []).Select(Participant.Read)],
                rewardedParticipant = [.. (obj.Array("prevExtraData") ?? []).Select(
                    entry => new Participant { name = entry.String("n") ?? "", prevEventStarsValue = entry.Int("s") })],
                id = obj.Int("id"),
                rating = obj.Int("rating"),
                name = obj.String("name") ?? "",
                stars = obj.Int("stars"),
                prevStars = obj.Int("prevStars"),
                eventValue = obj.Int("eventValue"),
                prevEventValue = obj.Int("prevEventValue"),
                countUnreadMessages = obj.Int("countUnreadMessages"),
                topPlayersCount = obj.Int("topPlayersCount"),
                rewardedPlayersCount = obj.Int("rewardedPlayersCount"),
                lowRewardedPlayersCount = obj.Int("lowRewardedPlayersCount"),
                language = obj.String("language") ?? "",
                timeNow = obj.DateTimeUtc("timeNow"),
                minRating = obj.Int("minRating"),
                entry = (ClanEntryType)obj.Int("entry"),
                permissions = (ClanPermissions)obj.Int("permissions"),
                infoClan = obj.String("info") ?? "",
            };
            clan.currentClanEvent = ChestClanEventBase.Read(obj.Object("currentEvent"), clan, previous: false);
            clan.previousClanEvent = ChestClanEventBase.Read(obj.Object("previousEvent"), clan, previous: true);
            clan.upcomingClanEvent = ChestClanEventBase.Read(obj.Object("upcomingEvent"), clan, previous: true);
            clan.participant.Sort(CompareMembers);
            return clan;
        }
    }

    /// <summary>Sorts full members before candidates, and each group by rating.</summary>
    public static int CompareMembers(Participant a, Participant b)
    {
        var byRole = (a.role == ClanRole.Candidate).CompareTo(b.role == ClanRole.Candidate);
        return byRole != 0 ? byRole : b.rating.CompareTo(a.rating);
    }
}
