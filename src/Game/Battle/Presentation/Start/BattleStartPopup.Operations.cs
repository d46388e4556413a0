using System.Collections;

namespace Hexbanner;

// Battles that need a confirmation of the server before they start.
public partial class BattleStartPopup
{
    /// <summary>Starts the countdown of an island's map before its first battle.</summary>
    public IEnumerator AdditionalContentLogic()
    {
        if (!SetAdditionalContentTimerOperation.IsPermitted(contentType))
            yield return ExchangeOrder.Place(
                new SetAdditionalContentTimerOperation(ExchangeOperation.GetTimestamp(), contentType), this,
                whenRefused: static _ => AlertPopup.Create(Localization.GetMessage("ClansPopupSetting.NetworkNotReachable")));
        if (!SetAdditionalContentTimerOperation.IsPermitted(contentType))
            yield break;
        SetAdditionalContentTimerOperation.UsePermit();
        StartBattle();
    }

    /// <summary>Invites clan members to the battle, unless the cooldown of the last one is still running.</summary>
    public IEnumerator TryStartBattle()
    {
        if (!clanBattleButton!.IsEnabled)
            yield break;
        if (FindObstacle() is { } obstacle)
        {
            AlertPopup.Create(Localization.GetMessage(obstacle));
            yield break;
        }
        var rules = Player.current.cache.vars;
        if (battleConfig is CampaignBattleConfiguration { campaignParams: { } battle } && battle.Float("furyFactor", 1) > 0
            && Player.current.level < rules.storyHelpMidLevel && IsArmyWeak(battle))
        {
            var hasLeft = false;
            yield return AskWhetherStrongEnough(() => hasLeft = true);
            if (hasLeft)
                yield break;
        }
        var loading = LoadingPopup.Create(Localization.GetMessage("Common.Loading"), 0, 1);
        using var request = Remote.CheckBossBattleAvailable();
        yield return request;
        loading.Close();
        if (request.status != RemoteRequestStatus.OK)
            AlertPopup.TellFailure(request.error);
        else if (request.result.Bool("canStartRaidbossBattle"))
            battleConfig.StartClanBattle();
        else
        {
            var wait = request.result.DateTimeUtc("availableTime") - request.result.DateTimeUtc("currentTime");
            yield return TryCooldown(Utilities.MakeTime((long)wait.TotalSeconds), (float)wait.TotalSeconds);
        }
    }

    /// <summary>The text that explains why clan members can't be invited, or null.</summary>
    private string? FindObstacle()
    {
        var clan = Player.current.cache.clans;
        if (clan.id == 0)
            return "BattleStartPopup.JoinClan";
        if (clan.role == ClanRole.Candidate)
            return "BattleStartPopup.WaitJoin";
        return battleConfig.CheckArmyStars() ? null : "DuelStartPopup.NineStars";
    }

    public IEnumerator TryCooldown(string timeRemains, float seconds)
    {
        var order = EndCooldown("RaidbossBattleStartPopup.Restart", timeRemains, seconds, isCreate: true);
        yield return order;
        if (order.isDelivered)
            battleConfig.StartClanBattle();
        else if (order.lacksMoney)
        {
            onCancel?.Invoke();
            Close();
        }
    }

    /// <summary>Offers to end the cooldown of battles with clan members for diamonds.</summary>
    /// <param name="isCreate">The player wants to invite others, not to join them.</param>
    internal static ExchangeOrder EndCooldown(string key, string timeRemains, float seconds, bool isCreate)
    {
        var minutes = Math.Max(1, Player.current.cache.vars.raidbossCooldownMinutesPerDiamond);
        var cost = Math.Max(1, (int)MathF.Ceiling(seconds / 60 / minutes));
        return ExchangeOrder.Place(
            new RaidbossCooldownOperation(ExchangeOperation.GetTimestamp(), seconds, cost, isCreate),
            question: Localization.GetMessageFormat(key, timeRemains) + "\n"
                + Localization.GetMessageFormat("HeroItemsEnchantPopupButton.SpeedUp", cost));
    }
}
