/*
 * Shows how a simulated battle ended: title, hero, emblem, signed amounts and an icon for each
 * known item resource. Everything is read from `reward`, which has to be set before OnConfigure
 * runs. Both buttons lead to CloseHandler, and OnClose brings the world map up to date.
 */
namespace Hexbanner;

/// <summary>The result of a simulated battle.</summary>
public sealed partial class AutoBattleRewardPopup : Popup
{
    public Celebration celebration;
    public FigureView hero;
    public QvButtonBase _closeButton;
    public QvTextMesh _title;
    public QvButtonBase _button;

    /// <summary>A medal or a skull.</summary>
    public QvSprite emblem;

    /// <summary>What a defeat has cost.</summary>
    public QvTextMesh lostText;

    /// <summary>Hidden when there is neither gold nor experience.</summary>
    public QvOpacityController amounts;

    public QvTextMesh _goldValue;
    public QvTextMesh _xpValue;
    public Transform _itemsContainer;

    public AutoBattleReward reward { get; set; }

    protected override void OnConfigure()
    {
        _closeButton.Tap = CloseHandler;
        _button.Tap = CloseHandler;
        _title.text = Localization.GetMessage(reward.victory ? "Common.Win" : "Common.Lose");
        BattleEndPopup.ShowHero(reward.victory, hero, celebration, _title);
        emblem.Play(reward.victory ? "medal" : "skull");
        (_goldValue.text, _xpValue.text) = (Signed(reward.gold), Signed(reward.xp));
        // Switches off the parent of the value, so whatever else sits in that group disappears
        // with it.
        _xpValue.transform.parent!.gameObject.SetActive(!Player.current.isAtLastLevel);
        lostText.gameObject.SetActive(!reward.victory);
        amounts.opacity = reward is { gold: 0, xp: 0 } ? 0 : 1;
        // A missing list counts as empty, and an id that the table doesn't know yields a negative
        // index and gets no icon.
        foreach (var resource in reward.itemResources ?? [])
            if (Tables.FindItemResourceIndex(resource.id) is >= 0 and var index)
                Explain(
                    Kit.HintArea(Kit.Icon(_itemsContainer, Tables.ItemResources[index].Icon, 64, "ItemResources").transform, 0, 0, 64, 64),
                    () => new Hint(Tables.ItemResources[index].GetTitle()));
    }

    /// <summary>
    /// Zero gets a plus as well. A negative amount gets no prefix here, so its sign is left to
    /// FormatAmount.
    /// </summary>
    private static string Signed(int amount) => (amount >= 0 ? "+" : "") + Tables.FormatAmount(amount);

    protected override void OnClose()
    {
        // Without a world map there is nothing to refresh, and the popup just closes.
        WorldMap.current?.RefreshState();
        base.OnClose();
    }
}
