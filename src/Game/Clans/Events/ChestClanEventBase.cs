using System.Collections;

namespace Hexbanner;

/// <summary>A clan event. When it is over, each contributor opens a chest whose level depends on the clan's score.</summary>
public abstract class ChestClanEventBase
{
    public int id { get; private set; } = -1;
    public DateTime activeFrom { get; private set; }
    public DateTime activeTo { get; private set; }

    /// <summary>The name of the event type in the reply of the server.</summary>
    public string type { get; private set; } = "";

    public abstract ChestClanType chestType { get; }

    /// <summary>Whether events of this type have a chest.</summary>
    public virtual bool AvailableApplyButton => false;

    /// <summary>Whether the clan has reached the score for the first chest.</summary>
    public virtual bool availableChest => id > 0;

    /// <summary>The score that the best chest needs.</summary>
    public virtual int maxChestTableValue => 0;

    /// <param name="previous">True for an event that is over or hasn't begun: its score is that of the previous event.</param>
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

    /// <summary>Reads an event from the record of a clan. An invalid one becomes an event without a chest.</summary>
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

    /// <summary>Shows the chest that the clan has reached, and the progress to the next one.</summary>
    public virtual void ConfigurePopup(ClansPopupClan popup) { }

    /// <summary>The member's contribution to the running event, as text.</summary>
    public virtual string GetParticipantsValue(ClansPopupClan.Participant? participant) => "";

    /// <summary>Explains in a tooltip how the clan earns its score.</summary>
    public virtual Hint? hint => null;

    /// <summary>Opens a popup with the same explanation.</summary>
    public virtual void HelpButtonTap(ClansPopupClan.Clan clan) { }

    /// <summary>Opens the player's own chest.</summary>
    public virtual IEnumerator ConsumeChest()
    {
        yield return null;
    }

    /// <summary>Shows the icon of what the event counts.</summary>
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

/// <summary>No event, or one of a type that this version of the game doesn't know.</summary>
public sealed class ChestClanEventNone : ChestClanEventBase
{
    public override ChestClanType chestType => ChestClanType.None;
}
