/*
 * Sells the immediate outcome of a battle for diamonds. OnConfigure fills in chance, price and
 * expected reward from battleConfig, which the opener has to set. A tap then pays, draws the
 * result, grants and logs the reward, notifies the world map and saves. Last it reports to
 * onAutoBattle and replaces itself with the reward popup.
 */
namespace Hexbanner;

/// <summary>Offers to simulate a battle immediately, for diamonds and with a risk.</summary>
public sealed partial class AutoBattlePopup : Popup
{
    public QvButtonBase _closeButton;

    /// <summary>The text contains a placeholder for the chance.</summary>
    public QvTextMesh _chanceText;

    /// <summary>What a victory would bring.</summary>
    public QvTextMesh rewardText;

    public CostGroup _cost;
    public QvButtonBase _button;
    public AutoBattleRewardPopup _rewardPopupPrototype;

    public BattleConfiguration battleConfig { get; set; } = null!;

    /// <summary>Called after the simulated battle.</summary>
    public Action<AutoBattlePopup>? onAutoBattle { get; set; }

    /// <summary>A battle that can't be simulated has neither a price nor a chance.</summary>
    private AutoBattleConfiguration terms =>
        battleConfig is { isAutoBattleAllowed: true } && battleConfig.GetAutoBattleConfiguration(out var found) ? found : default;

    protected override void OnConfigure()
    {
        _closeButton.Tap = CloseHandler;
        _button.Tap = OnTap;
        // The label's own text is the format, so its placeholder is used up here. A chance of 0.85
        // is shown as 85.
        _chanceText.text = string.Format(_chanceText.text ?? "", (terms.chance * 100).ToString("0"));
        _cost.Set(terms.cost);
        var victory = battleConfig?.ForeseeAutoVictory() ?? default;
        // Experience is mentioned only if the victory brings some and the player can still gain
        // levels.
        rewardText.text = Localization.GetMessageFormat(
            victory.xp > 0 && !Player.current.isAtLastLevel ? "AutoBattlePopup.Reward" : "AutoBattlePopup.RewardGold",
            Tables.FormatAmount(victory.gold), Tables.FormatAmount(victory.xp));
        rewardText.text += "\n" + Localization.GetMessage(terms.chance < 1 ? "AutoBattlePopup.Risk" : "AutoBattlePopup.StaysOpen");
    }

    private void OnTap(QvButtonBase button)
    {
        var (player, cost, chance) = (Player.current, terms.cost, terms.chance);
        if (!isReady)
            return;
        // Payment comes before the draw, so a player who can't pay gets no result, and the popup
        // stays open.
        if (!player.SpendDiamonds(cost, "AutoBattle", battleConfig.nodeName ?? ""))
        {
            DiamondShopPopup.ShowNotEnough();
            return;
        }
        var drawn = GlobalRandom.value;
        // With a chance of 0.7, a draw of 0.65 wins and 0.7 loses. A chance of 1 wins whatever is
        // drawn, and 0 never does.
        var isWon = chance >= 1 || (chance > 0 && drawn < chance);
        battleConfig.GetAutoBattleReward(isWon, out var reward);
        Grant(player, reward);
        Log(player, reward, isWon, drawn, cost);
        WorldMap.NotifyEvent(
            battleConfig.nodeName ?? "", battleConfig.eventName ?? "", new JObject { ["win"] = isWon, ["auto"] = true });
        player.Save(false);
        // Cleared before the call, so that one popup reports at most once, even if the callback
        // leads back here.
        var report = onAutoBattle;
        onAutoBattle = null;
        report?.Invoke(this);
        Close();
        Spawn(_rewardPopupPrototype).reward = reward;
    }

    private static void Grant(Player player, AutoBattleReward reward)
    {
        // Negative amounts count as zero, so a reward can't take anything away; a missing item
        // list counts as empty.
        player.AddGold(Math.Max(0, reward.gold));
        player.AddXP(Math.Max(0, reward.xp));
        foreach (var resource in reward.itemResources ?? [])
            player.AddItemResource(resource.id!, resource.amount);
    }

    private void Log(Player player, AutoBattleReward reward, bool isWon, float drawn, int cost)
    {
        var log = new JObject();
        var action = battleConfig.FillAutoBattleLog(log);
        // Without an action name from the configuration nothing is logged.
        if (string.IsNullOrEmpty(action))
            return;
        log["win"] = isWon;
        log["p"] = drawn;
        // Amounts are added to what the configuration has already entered: from 0, a cost of 5
        // gives -5.
        log["diamonds"] = log.Int("diamonds") - cost;
        if (reward.gold > 0)
            log["gold"] = log.Int("gold") + reward.gold;
        if (reward.xp > 0)
            log["xp"] = log.Int("xp") + reward.xp;
        foreach (var resource in reward.itemResources ?? [])
            log.EnsureArray("itemResources")!.Add(new JObject { ["id"] = resource.id, ["amount"] = resource.amount });
        player.LogAction(action, log);
    }
}
