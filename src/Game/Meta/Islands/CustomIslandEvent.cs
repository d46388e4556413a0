using System.Collections;

namespace Hexbanner;

/// <summary>A node of an island, with its dialogue, its battle and its successor.</summary>
public sealed class CustomIslandEvent : Component
{
    private const float ChatDelay = 0.5f;
    private const int SecondsInMinute = 60;
    private const float NextDepth = -1;

    public bool _reverse;
    public bool _hasChat;
    public bool _hasExtraChat;
    public bool _hasBattle;
    public bool _coopBattle;
    public int _furyPercent;
    public float _furyTimerMinutes;

    /// <summary>The class name of the creature on the spot, or empty.</summary>
    public string figure = "";

    /// <summary>The height of the figure on the spot.</summary>
    public float height;

    public string _campaignId = "";
    public string _battleId = "";
    public string _arena = "";
    public QvButtonBase _button;
    public QvSpriteButton spot;

    /// <summary>The area of the creature or thing on the spot. It takes the same taps.</summary>
    public QvButtonBase? picture;

    public Chat _chatPrototype;
    public AdditionalContentMapScript _script;
    public CustomIslandEvent? _nodeActivate;
    public CustomIslandEvent? _nodeNext;

    private AdditionalContentType _islandType;

    private static Player player => Player.current;

    public int NodeId => ToNumber(_battleId);

    public int secondsToBattle => Math.Max(0, (int)MathF.Round(player.additionalContentTimer));

    /// <summary>One diamond for each minute that has begun.</summary>
    public int diamondsToBattle =>
        Tables.GetTimerUnlockCostDuel((secondsToBattle + SecondsInMinute - 1) / SecondsInMinute);

    protected override void WhenCreated()
    {
        _button.Tap = _ => OnFire();
        if (picture != null)
            picture.Tap = _button.Tap;
    }

    public void SetIslandType(AdditionalContentType type) => _islandType = type;

    public void SetDefault()
    {
        spot.ChangeSprite(_coopBattle ? "spot_battle" : "spot_battle_boss");
        if (picture != null)
            picture.IsEnabled = false;
        transform.localPosition = transform.localPosition with { Z = 0 };
    }

    /// <summary>The next battle is in front of the other figures: they would hide its spot.</summary>
    public void SetActivated()
    {
        spot.ChangeSprite("spot_active");
        if (picture != null)
            picture.IsEnabled = true;
        transform.localPosition = transform.localPosition with { Z = NextDepth };
    }

    public void SetCompleted() => spot.ChangeSprite("spot_common");

    /// <summary>Moves the cooldown icon to this node.</summary>
    public void RefreshCooldown(QvSprite? sprite)
    {
        if (sprite != null)
            sprite.transform.localPosition = transform.localPosition with { Z = sprite.transform.localPosition.Z };
    }

    /// <summary>
    /// Enables the node after this one, which is the last that was won. Returns the node where the hero stands.
    /// </summary>
    public CustomIslandEvent ActivateNextNode(out bool reverse, QvSprite? sprite)
    {
        if (_nodeActivate != null)
        {
            _nodeActivate._button.IsEnabled = _nodeActivate._button.ShouldReceiveInput = true;
            _nodeActivate.SetActivated();
            _nodeActivate.RefreshCooldown(sprite);
            if (_nodeActivate._hasExtraChat)
                _script.StartCoroutine(_script.PlayChat(_nodeActivate.name, _chatPrototype));
        }
        reverse = _reverse;
        return _nodeNext != null ? _nodeNext : this;
    }

    public IEnumerator PlayChat()
    {
        if (!_hasChat)
            yield break;
        yield return new WaitSeconds(ChatDelay);
        yield return _script.PlayChat(name, _chatPrototype);
    }

    private void OnFire() => this.StartRequest(player.additionalContentTimer > 0 ? TryCooldown() : Fire());

    public IEnumerator Fire()
    {
        if (_hasChat)
            yield return _script.PlayChat(name, _chatPrototype);
        if (!_hasBattle)
            yield break;
        var vars = player.cache.vars;
        var (percent, minutes) = vars.acUseServerFury ? (vars.acFuryPercent, vars.acFuryTimer) : (_furyPercent, _furyTimerMinutes);
        var popup = Popup.Spawn(Popup.Prototype<BattleStartPopup>());
        popup.contentType = _islandType;
        popup.battleConfig = new CampaignBattleConfiguration(
            _campaignId, _battleId, _arena, GetNodeDifficulty(), percent, minutes * SecondsInMinute, true, _islandType)
        {
            nodeName = name,
            eventName = name,
            storyFuryPercent = percent,
            storyFuryTimer = minutes * SecondsInMinute,
            isCoopBattle = _coopBattle,
        };
        yield return Utilities.WaitForPopup(popup);
    }

    /// <summary>Scales the enemy's army. The factor is interpolated between two nodes.</summary>
    public float GetNodeDifficulty()
    {
        var rule = player.IslandDifficulty(_islandType);
        var (node, start, finish) = (NodeId, ToNumber(rule.startNode), ToNumber(rule.finishNode));
        if (node < start)
            return rule.beforeFactor;
        return node >= finish
            ? rule.finishFactor
            : rule.startFactor + (rule.finishFactor - rule.startFactor) * (node - start) / (finish - start);
    }

    private static int ToNumber(string? id) => int.TryParse(id, out var number) ? number : 0;

    /// <summary>When the player can fight here; null if he can now.</summary>
    internal string? DescribeWait() => secondsToBattle == 0 ? null
        : Localization.GetMessageFormat("NodeEventCooldownPopup.Back", Utilities.MakeTime(secondsToBattle));

    private IEnumerator TryCooldown()
    {
        var cost = diamondsToBattle;
        var order = ExchangeOrder.Place(
            new ResetAdditionalContentTimerOperation(ExchangeOperation.GetTimestamp(), player.additionalContentTimer, cost, _islandType), this,
            () => player.additionalContentTimer = 0,
            question: $"{DescribeWait()} {Localization.GetMessageFormat("HeroItemsEnchantPopupButton.SpeedUp", cost)}".TrimStart());
        yield return order;
        if (!order.isDelivered)
            yield break;
        yield return Fire();
    }
}
