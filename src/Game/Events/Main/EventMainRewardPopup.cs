using System.Collections;

namespace Hexbanner;

/// <summary>How the diamond price of a re-roll grows with each attempt.</summary>
public enum RerollIncType { Arithmetical, Geometrical }

/// <summary>
/// The chest for a stage of the main event. The player opens its slots, then takes the contents or pays to have them drawn again.
/// </summary>
public sealed partial class EventMainRewardPopup : Shop2ChestResultPopup
{
    private const float LoadingDelay = 0.5f;

    /// <summary>The node of everything about the re-roll.</summary>
    public QvOpacityController _rerollOpacity;
    public PriceButton _buttonGold, _buttonDiamonds;
    public QvOpacityController goldNode;
    public QvTextMesh _rerollLabel;
    public QvTextMesh _superRewardLabel;

    // Set by who opens the popup.

    /// <summary>Called after a paid re-roll.</summary>
    public Action? onOperationSuccess;

    /// <summary>Called after the chest was taken.</summary>
    public Action? onRewardConfirm;

    /// <summary>Called with the current chance of the super prize, in percent.</summary>
    public Action<float>? onRewardDataUpdate;

    private JObject _extra = new();
    private bool _isLoaded;

    private static Player player => Player.current;

    private int _attempts => _extra.Int("attempts", -1);
    private RewardType _rewardType => (RewardType)_extra.Int("type", -1);
    private float _rewardChance => _extra.Float(_rewardType == RewardType.Diamonds ? "diamondChance" : "creatureChance", -1);

    protected override float finalSeconds => 0.25f;

    protected override bool CheckLoading() => !_isLoaded;

    protected override void OnConfigure()
    {
        _rerollOpacity.opacity = 0;
        StartCoroutine(Load());
    }

    protected override (string title, string tap) GetTexts() => ("EventMainRewardPopup.Title", "Shop2ChestResultPopup.TapToGet");

    protected override void ConfigureSlot(Shop2ChestResultSlot slot, ChestResult result)
    {
        slot.isPreview = true;
        base.ConfigureSlot(slot, result);
    }

    private IEnumerator Load()
    {
        using var request = Remote.GetMainEventRewardSlots();
        yield return LoadingPopup.WaitFor(request, Localization.GetMessage("Common.Loading"), LoadingDelay);
        if (request.status != RemoteRequestStatus.OK)
        {
            ReportError("request", request.error);
            yield break;
        }
        if (Read(request.result.Object("result")) is { } error)
        {
            ReportError(error);
            yield break;
        }
        base.OnConfigure();
        ShowPrize();
        ShowPrices();
        onRewardDataUpdate?.Invoke(_rewardChance);
        _isLoaded = true;
    }

    /// <summary>Returns the tag of the first validation error, or null.</summary>
    private string? Read(JObject? result)
    {
        if (result is null)
            return "error_response_data_parse";
        if (result.Array("slots") is not { Count: > 0 } slots || result.Object("extra") is not { } extra)
            return "error_response_slots_extra_parse";
        _extra = extra;
        results = EventmainChestOperation.ExtractResult(slots, isLimited: false, EventmainChestType.EventMainCommon);
        if (!Enum.IsDefined(_rewardType) || _rewardType == RewardType.Unknown)
            return "onResolveRewardData_unknown_reward_error";
        if (_rewardType == RewardType.Common)
            return null;
        if (extra.Int("eventId", -1) < 1 || extra.Int("currentStage", -1) < 0 || extra.Int("totalStages", -1) < 1)
            return "onConfigureCreatureData_event_base_error";
        if (extra.Int(_rewardType == RewardType.Diamonds ? "amount" : "creatureNum", -1) < 1 || _rewardChance < 0)
            return "onConfigureCreatureData_error";
        if (extra.Int("diamondsBase", -1) < 1 || extra.Int("diamondsStep", -1) < 0)
            return "onConfigureCreatureRerollData_error";
        return _rewardType == RewardType.Creature && CreatureMetadata.Find(extra.String("creature")) is null
            ? "onConfigureReward_empty_creature_error"
            : null;
    }

    private void ShowPrize()
    {
        if (_rewardType == RewardType.Common)
        {
            _superRewardLabel.text = "";
            return;
        }
        var prize = _rewardType == RewardType.Diamonds
            ? new GameCost(GameCurrency.Diamonds, _extra.Int("amount")).ToString()
            : CreatureMetadata.Find(_extra.String("creature"))!.title;
        var chance = Utilities.FormatDecimal(_rewardChance);
        _superRewardLabel.text = $"{Localization.GetMessage("EventMainRewardPopup.SuperPrize")} {prize}. "
            + $"{Localization.GetMessage("HeroItemsEnchantPopupButton.Chance2")}: "
            + (Localization.isRightPercentLanguage ? chance + "%" : "%" + chance);
    }

    private void ShowPrices()
    {
        var guarantee = _extra.Int("guarantee", -1);
        _rerollLabel.text = guarantee < 1 ? ""
            : Localization.GetMessageFormat("EventMainRewardPopup.ChangePrize", _attempts, guarantee);
        var gold = GetGoldPrice(_extra, player);
        goldNode.opacity = gold is null ? 0 : 1;
        _buttonGold.IsEnabled = gold is not null;
        _buttonGold.Set(gold ?? default);
        _buttonDiamonds.Set(GetDiamondPrice(_extra));
        _buttonGold.Tap = _ => Reroll(_buttonGold.price);
        _buttonDiamonds.Tap = _ => Reroll(_buttonDiamonds.price);
    }

    /// <summary>A geometrical price would start at 0, so the first attempt costs the base price.</summary>
    public static GameCost GetDiamondPrice(JObject terms)
    {
        var (start, step, attempts) = (terms.Int("diamondsBase"), terms.Int("diamondsStep"), terms.Int("attempts"));
        return new(GameCurrency.Diamonds, terms.Int("rerollIncType") == (int)RerollIncType.Geometrical
            ? Math.Max(start, attempts * step * start)
            : start + attempts * step);
    }

    /// <summary>Null when a re-roll can't be paid in gold.</summary>
    public static GameCost? GetGoldPrice(JObject terms, Player player)
    {
        var (factor, percent) = (terms.Int("goldCoeff", -1), terms.Int("goldMinPercent", -1));
        if (factor >= 1)
            return new(GameCurrency.Gold, factor * (terms.Int("diamondsBase") + terms.Int("attempts") * terms.Int("diamondsStep"))
                * (player.cache.buyingGoldDirectlyBase + player.level * player.cache.buyingGoldDirectlyStep));
        return percent >= 1 ? new(GameCurrency.Gold, percent * (player.gold / 100)) : null;
    }

    protected override IEnumerator ShowButton(float after)
    {
        yield return base.ShowButton(after);
        if (_attempts >= 0 && _rewardType != RewardType.Common)
            _rerollOpacity.opacity = 1;
    }

    /// <summary>The chest is only the player's after this order. Until then the server keeps it, so closing early loses nothing.</summary>
    protected override void OnTake()
    {
        if (isReady)
            ExchangeOrder.Place(
                new EventmainChestOperation(
                    ExchangeOperation.GetTimestamp(), EventmainChestType.EventMainCommon, 0, _extra.Int("eventId"),
                    _extra.Int("currentStage"), _extra.Int("totalStages"), results),
                whenDelivered: Finish, whenRefused: refused => ReportError("Operation reward error: " + refused.error!.code, refused.error));
    }

    private void Finish()
    {
        onRewardConfirm?.Invoke();
        Close();
    }

    private void Reroll(GameCost price) => StartCoroutine(Pay(price));

    private IEnumerator Pay(GameCost price)
    {
        var order = ExchangeOrder.Place(
            new RerollRewardOperation(ExchangeOperation.GetTimestamp(), price), whenDelivered: () => onOperationSuccess?.Invoke());
        yield return order;
        // Even without a confirmation the server may have drawn new contents, so the old ones are no longer shown.
        if (order.isPaid)
            Close();
    }
}
