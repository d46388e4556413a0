using System.Collections;

namespace Hexbanner;

/// <summary>An event in which the score of the clan decides the level of its chest.</summary>
public abstract class ChestClanEventScored : ChestClanEventBase
{
    /// <summary>The score that each chest needs, in ascending order.</summary>
    private int[] chestTable = [];

    private string icon = "";

    /// <summary>The clan's score.</summary>
    public int value { get; init; }

    public override bool AvailableApplyButton => true;
    public override bool availableChest => GetNumChest(value) >= 0 && id > 0;
    public override int maxChestTableValue => chestTable.Length > 0 ? chestTable[^1] : 0;

    public override bool ReadJson(JObject? obj) =>
        base.ReadJson(obj) && obj.Value("data") is JObject data && ReadChest(data) && ReadRules(data);

    /// <summary>Reads the numbers that only this type of event has; false if they are invalid.</summary>
    protected virtual bool ReadRules(JObject data) => true;

    /// <summary>
    /// Reads the chest table. The server draws the contents, so the other tables are only checked for matching sizes.
    /// </summary>
    private bool ReadChest(JObject data)
    {
        if (data.Value("weightSlots") is not JArray { Count: > 0 } weights || !weights.All(row => row is JArray { Count: > 0 })
            || weights.Select(row => row.Count()).Distinct().Count() > 1
            || data.Value("numSlots") is not JArray { Count: > 0 } slots || !slots.All(row => row is JArray { Count: > 0 })
            || data.Value("amountUnit") is not JArray amounts
            || !amounts.Select(row => row is JArray ? row.Count() : -1).SequenceEqual(slots.Select(row => row.Count()))
            || data.Value("chestTable") is not JArray { Count: > 0 } table)
            return false;
        icon = data.String("icon") ?? "";
        chestTable = [.. table.Select(entry => entry.Int())];
        return true;
    }

    /// <summary>The index of the best chest that a score reaches; -1 for none.</summary>
    public int GetNumChest(int score)
    {
        var next = Array.FindIndex(chestTable, needed => needed > score);
        return (next < 0 ? chestTable.Length : next) - 1;
    }

    public override void ConfigurePopup(ClansPopupClan popup)
    {
        var reached = GetNumChest(value);
        var next = chestTable[Math.Min(reached + 1, chestTable.Length - 1)];
        popup.numChest = reached + 1;
        popup.numberChestLabel.text = Math.Max(1, reached + 1).ToString();
        popup.iconChest.ShowFitted(QvSpriteBundle.Load("Shop"), icon, ClansPopupClan.ChestSize);
        SetIconEvent(popup.iconTypeChest, ClansPopupClan.EventIconSize);
        popup.allStars.Set(value, next);
        popup.nextChestLabel.text = Localization.GetMessage(
            reached + 1 < chestTable.Length ? "ClansPopupClan.NextChest" : "ClansPopupClan.BestChest");
    }

    public override string GetParticipantsValue(ClansPopupClan.Participant? participant) =>
        participant is null ? "0" : (CountsStars(chestType) ? participant.stars : participant.eventValue).ToString();

    /// <summary>Whether an event of this type counts stars. The others count battles won or stacks killed.</summary>
    public static bool CountsStars(ChestClanType type) => type is not (ChestClanType.OnlineWin or ChestClanType.OnlineKills);

    public override Hint? hint =>
        new Hint(Localization.GetMessage("ClanEventPopup.Title"), string.Join('\n', GetAllHelpLines().Select(line => line.text)));

    public override void HelpButtonTap(ClansPopupClan.Clan clan) =>
        Popup.Spawn(Popup.Prototype<ClanEventPopup>()).hints = GetAllHelpLines();

    private List<(string sprite, string text)> GetAllHelpLines() =>
        [.. GetHelpLines(), (icon, Localization.GetMessageFormat("ChestClanEventBase.Description", maxChestTableValue))];

    /// <summary>Explains how members earn points, with an icon for each way.</summary>
    protected abstract IEnumerable<(string sprite, string text)> GetHelpLines();

    public override IEnumerator ConsumeChest()
    {
        if (!Player.current.chestClan.isCollected)
            yield return GenerateRemoteChestResult(GetNumChest(value), chestType, id);
    }

    /// <summary>
    /// Orders the chest from the server, and its contents arrive with the next save. Without a chest, the event is only marked as
    /// collected.
    /// </summary>
    private static IEnumerator GenerateRemoteChestResult(int numChest, ChestClanType type, int id)
    {
        var player = Player.current;
        if (numChest < 0)
        {
            player.LogAction("chest", new JObject { ["id"] = player.chestClan.id, ["type"] = type.ToString(), ["empty"] = true });
            player.chestClan.CollectChest(id);
            player.Save(false);
            yield break;
        }
        yield return ExchangeOrder.Place(new ClanChestOperation(
            ExchangeOperation.GetTimestamp(), ChestType.Clan, new GameCost(GameCurrency.Gold, 0), id, null), whenRefused: order =>
        {
            if (order.error?.code != "already_done")
            {
                order.ShowError();
                return;
            }
            // The server has already sent it as a parcel, because its clock was ahead.
            player.chestClan.CollectChest(id);
            player.Save(false);
        });
    }
}

public sealed class ChestClanEventStars : ChestClanEventScored
{
    public override ChestClanType chestType => ChestClanType.Stars;

    protected override IEnumerable<(string, string)> GetHelpLines() => [("star", Localization.GetMessage("ClansPopupClan.CollectStars"))];
}

public sealed class ChestClanEventOnlineWin : ChestClanEventScored
{
    public override ChestClanType chestType => ChestClanType.OnlineWin;

    protected override IEnumerable<(string, string)> GetHelpLines() =>
        [("banner_win", Localization.GetMessage("ChestClanEventOnlineWin.WinOnline"))];
}

public sealed class ChestClanEventOnlineKills : ChestClanEventScored
{
    public override ChestClanType chestType => ChestClanType.OnlineKills;

    protected override IEnumerable<(string, string)> GetHelpLines() =>
        [("medal_kills", Localization.GetMessage("ChestClanEventOnlineKills.KillsSquad"))];
}
