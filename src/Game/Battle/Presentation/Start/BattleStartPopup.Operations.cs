using System.Collections;

namespace Hexbanner;

// Battles about which the server has to be asked first.
public partial class BattleStartPopup
{
    /// <summary>Hears whether the server has confirmed an operation.</summary>
    private sealed class SaveResultHandler(ExchangeOperation operation) : ExchangeOperationSaveHandler(operation)
    {
        public bool success { get; private set; }

        protected override void OnOperationSuccess(RemoteRequestSecure request, JObject operationJson) => success = true;
    }

    private static LoadingPopup ShowLoading() => LoadingPopup.Create(Localization.GetMessage("Common.Loading"), 0, 1);

    /// <summary>Starts the time that the map of an island is open, before its first battle.</summary>
    public IEnumerator AdditionalContentLogic()
    {
        var isConfirmed = false;
        yield return Order(
            new SetAdditionalContentTimerOperation(ExchangeOperation.GetTimestamp(), contentType),
            success => isConfirmed = success, _ => { });
        if (isConfirmed)
            StartBattle();
        else
            AlertPopup.Create(Localization.GetMessage("ClansPopupSetting.NetworkNotReachable"));
    }

    /// <summary>Has the server reserve and confirm an operation, behind a popup.</summary>
    internal static IEnumerator Order(ExchangeOperation operation, Action<bool> whenSaved, Action<RemoteError?> whenRefused)
    {
        var loading = ShowLoading();
        try
        {
            var handler = new SaveResultHandler(operation);
            var order = new ExchangeOrder<ExchangeOperation>(operation, answer => ExchangeOperation.Create(answer) ?? operation)
            {
                whenPaid = () => SaveManager.OnStatusChanged += handler.StatusChangedHandler,
            };
            yield return order.Send();
            if (order.isDone)
                whenSaved(handler.success);
            else if (!order.isForeign)
                whenRefused(order.error);
        }
        finally
        {
            if (loading != null)
                loading.Close();
        }
    }

    /// <summary>Asks clan mates along, unless the last such battle was too short ago.</summary>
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
            && Player.current.level < rules.storyHelpMidLevel)
        {
            var hasLeft = false;
            yield return AskWhetherStrongEnough(() => hasLeft = true);
            if (hasLeft)
                yield break;
        }
        var loading = ShowLoading();
        using var request = Remote.CheckBossBattleAvailable();
        yield return request;
        loading.Close();
        if (request.status != RemoteRequestStatus.OK)
            AlertPopup.Create(Localization.GetMessage("HeroItemsEnchantPopupButton.OperationError"));
        else if (request.result.Bool("canStartRaidbossBattle"))
            battleConfig.StartClanBattle();
        else
        {
            var wait = request.result.DateTimeUtc("availableTime") - request.result.DateTimeUtc("currentTime");
            yield return TryCooldown(Utilities.MakeTime((long)wait.TotalSeconds), (float)wait.TotalSeconds);
        }
    }

    /// <summary>The text that tells why clan mates can't come, or null.</summary>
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
        var question = AskToSpeedUp("RaidbossBattleStartPopup.Restart", timeRemains, seconds, out var cost);
        yield return question.WaitForResult();
        if (question.result != PromptPopupResult.Yes)
            yield break;
        if (Player.current.Check(new GameCost(GameCurrency.Diamonds, cost)))
        {
            yield return ResetCooldown((int)seconds, cost);
            yield break;
        }
        DiamondShopPopup.ShowNotEnough();
        onCancel?.Invoke();
        Close();
    }

    public IEnumerator ResetCooldown(int cooldown, int cost)
    {
        var isConfirmed = false;
        yield return EndCooldown(cooldown, cost, isCreate: true, () => isConfirmed = true);
        if (isConfirmed)
            battleConfig.StartClanBattle();
    }

    /// <summary>Asks whether the player pays for the time until his next battle with clan mates.</summary>
    internal static PromptPopup AskToSpeedUp(string key, string timeRemains, float seconds, out int cost)
    {
        var minutes = Math.Max(1, Player.current.cache.vars.raidbossCooldownMinutesPerDiamond);
        cost = Math.Max(1, (int)MathF.Ceiling(seconds / 60 / minutes));
        var word = QvText.Decline(cost, "Common.Diamond", "Common.DiamondGenitive", "Common.DiamondGenitivePlural");
        return PromptPopup.Create(-1,
            Localization.GetMessageFormat(key, timeRemains) + "\n"
            + Localization.GetMessageFormat("HeroItemsEnchantPopupButton.SpeedUp", cost, Localization.GetMessage(word)));
    }

    /// <summary>Pays for that time.</summary>
    /// <param name="isCreate">He wants to invite others, not to join them.</param>
    internal static IEnumerator EndCooldown(int cooldown, int cost, bool isCreate, Action whenConfirmed) => Order(
        new RaidbossCooldownOperation(ExchangeOperation.GetTimestamp(), cooldown, cost, isCreate),
        success =>
        {
            if (success)
                whenConfirmed();
        },
        error => AlertPopup.Create(Localization.GetMessage(RemoteError.CheckOffline(error?.code)
            ? "UnitRefill.NoConnection"
            : "HeroItemsEnchantPopupButton.OperationError")));
}
