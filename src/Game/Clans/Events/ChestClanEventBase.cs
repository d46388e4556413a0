using System.Collections;

namespace Hexbanner;

/// <summary>An event of a clan. After it, each member opens a chest that grows with what the clan has done.</summary>
public abstract class ChestClanEventBase
{
    public int id { get; private set; } = -1;
    public DateTime activeFrom { get; private set; }
    public DateTime activeTo { get; private set; }

    /// <summary>As the server named it.</summary>
    public string type { get; private set; } = "";

    public abstract ChestClanType chestType { get; }

    /// <summary>Whether there is a chest to show at all.</summary>
    public virtual bool AvailableApplyButton => false;

    /// <summary>Whether the clan has done enough for one.</summary>
    public virtual bool availableChest => id > 0;

    /// <summary>What the best chest needs.</summary>
    public virtual int maxChestTableValue => 0;

    /// <param name="previous">The event is over, or hasn't begun: then the values of the last one count.</param>
    public static ChestClanEventBase Create(string? type, ClansPopupClan.Clan clan, bool previous)
    {
        var (stars, value) = previous ? (clan.prevStars, clan.prevEventValue) : (clan.stars, clan.eventValue);
        var ownValue = clan.participant.FindLast(member => member.id == Player.current.userId)?.eventValue ?? 0;
        return Enum.TryParse<ChestClanType>(type, out var parsed) ? parsed switch
        {
            ChestClanType.Stars => new ChestClanEventStars { value = stars },
            ChestClanType.OnlineWin => new ChestClanEventOnlineWin { value = value },
            ChestClanType.OnlineKills => new ChestClanEventOnlineKills { value = value },
            ChestClanType.StarsOnlineWin => new ChestClanEventStarsOnlineWin { value = stars, valueOnlineWin = ownValue },
            ChestClanType.StarsOnlineKills => new ChestClanEventStarsOnlineKills { value = stars, valueOnlineKills = ownValue },
            _ => new ChestClanEventNone(),
        } : new ChestClanEventNone();
    }

    /// <summary>The event of a clan's record; one that can't be read has no chest.</summary>
    public static ChestClanEventBase Read(JObject? obj, ClansPopupClan.Clan clan, bool previous)
    {
        var read = Create(obj.String("type"), clan, previous);
        if (read is not ChestClanEventNone && read.ReadJson(obj))
            return read;
        var none = new ChestClanEventNone();
        none.ReadJson(obj);
        return none;
    }

    public virtual bool ReadJson(JObject? obj)
    {
        id = obj.Int("id", -1);
        activeFrom = obj.DateTimeUtc("activeFrom");
        activeTo = obj.DateTimeUtc("activeTo", DateTime.MaxValue);
        type = obj.String("type") ?? "";
        return obj is not null;
    }

    /// <summary>Shows the chest that the clan has reached, and how far it is to the next.</summary>
    public virtual void ConfigurePopup(ClansPopupClan popup) { }

    /// <summary>What the member has brought to the running event.</summary>
    public virtual string GetParticipantsValue(ClansPopupClan.Participant? participant) => "";

    /// <summary>Tells what there is to do.</summary>
    public virtual void HelpButtonTap(ClansPopupClan.Clan clan) { }

    /// <summary>Opens the player's own chest.</summary>
    public virtual IEnumerator ConsumeChest()
    {
        yield return null;
    }

    /// <summary>Shows what the event counts.</summary>
    public void SetIconEvent(QvSprite sprite, float size) => ShowIcon(chestType, sprite, size);

    public static void ShowIcon(ChestClanType type, QvSprite sprite, float size)
    {
        var icon = type switch
        {
            ChestClanType.OnlineWin => "banner_win",
            ChestClanType.StarsOnlineWin => "banner_win_star",
            ChestClanType.OnlineKills => "medal_kills",
            ChestClanType.StarsOnlineKills => "banner_kill_star",
            _ => "star",
        };
        sprite.ShowFitted(QvSpriteBundle.Load(icon == "star" ? Kit.Common : "Duels"), icon, size);
    }
}

/// <summary>No event, or one that this version doesn't know.</summary>
public sealed class ChestClanEventNone : ChestClanEventBase
{
    public override ChestClanType chestType => ChestClanType.None;
}
