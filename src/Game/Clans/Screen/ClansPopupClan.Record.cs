namespace Hexbanner;

public sealed partial class ClansPopupClan
{
    /// <summary>A member.</summary>
    public sealed class Participant
    {
        public int id = -1;

        /// <summary>The day on which he came.</summary>
        public string join = "";

        public string name = "";

        /// <summary>The picture of his hero; empty when it isn't known.</summary>
        public string skin = "";

        /// <summary>Led by the computer.</summary>
        public bool isBot;

        public int rating = -1;

        /// <summary>What he has done for the running event: stars, and battles won or stacks beaten.</summary>
        public int stars = -1, eventValue = -1;

        /// <summary>The pieces that he has given to others.</summary>
        public int resources = -1;

        public ClanRole role = ClanRole.Member;

        /// <summary>What he has done for the last event.</summary>
        public int prevEventStarsValue;

        public bool isOnline, inBattle;

        /// <summary>Seconds since he was here.</summary>
        public int timeLapse = -1;

        /// <summary>Seconds since he did something for the last event.</summary>
        public int lastContribution = -1;

        /// <summary>Of the last event, as the list of chests shows it.</summary>
        public string chestLevel = "";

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
            role = (ClanRole)Math.Clamp(obj.Int("role"), 0, (int)ClanRole.End - 1),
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

        /// <summary>Who has done something for the last event, whether or not he is still there.</summary>
        public List<Participant> rewardedParticipant = [];

        public int id, rating;
        public string name = "";
        public int stars, prevStars, eventValue, prevEventValue;
        public int countUnreadMessages;

        /// <summary>The chest of the best members is better, once so many have taken part.</summary>
        public int topPlayersCount;

        /// <summary>So many of them get two levels more, and those up to the second number one.</summary>
        public int rewardedPlayersCount, lowRewardedPlayersCount;

        public string language = "";
        public DateTime timeNow;

        /// <summary>What somebody needs to join; 0 for nothing.</summary>
        public int minRating;

        public ClanEntryType entry;
        public ClanPermissions permissions;

        /// <summary>What the clan says of itself.</summary>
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

    /// <summary>Members before candidates, and each group by rating.</summary>
    public static int CompareMembers(Participant a, Participant b)
    {
        var byRole = (a.role == ClanRole.Candidate).CompareTo(b.role == ClanRole.Candidate);
        return byRole != 0 ? byRole : b.rating.CompareTo(a.rating);
    }
}
