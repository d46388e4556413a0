/*
 * Each popup here offers a chain of buttons, and a call to Choose returns the first one that is
 * open and whose deed isn't yet in the shared set of tried deeds. Once does both checks and
 * records the deed, so a popup that is shown again moves on to its next button and yields null
 * when none is left. The errand is due until the settings button of the city has been handed out.
 */
namespace Hexbanner.Workbench;

/// <summary>Opens once what lies behind buttons in popups that other errands open.</summary>
internal sealed class FirstTries : Errand
{
    /// <summary>
    /// Caps a counter that is never reset, so all reward chests together share these 60 waits.
    /// </summary>
    private const int MaxLooks = 60;
    private const int PriceOfPoster = 30;

    /// <summary>
    /// Fixed names, button texts and battle nodes share this set, so two buttons with the same text
    /// count as one deed.
    /// </summary>
    private readonly HashSet<object> tried = [];
    private int looks;

    public override int minLevel => 12;
    public override bool isDue => !tried.Contains("settings");
    public override bool isAlwaysAsked => true;

    protected override Component? FindDoor(CityScreen city) => Once("settings", city.topBars.settingsButton);

    /// <summary>
    /// Select is lazy and FirstOrDefault stops at the first hit, so only the button that is
    /// returned gets recorded. Building a list first would mark all of them as tried after a single
    /// tap.
    /// </summary>
    protected override Component? Choose(Popup popup) => popup switch
    {
        SettingsPopup settings => Once("credits", settings._creditsPopup) ?? Once("account", settings._socialButton)
            ?? Once("volume", settings._volumeButton),
        LegalPopup legal => legal.GetComponentsInChildren<TextButton>().Select(button => Once(button.text ?? "", button))
            .FirstOrDefault(button => button != null),
        EventMainRewardPopup { _rerollOpacity.opacity: 1 } chest => Once("another chest", chest._buttonDiamonds),
        ChallengeTreasureBattleStartPopup treasure => Once(treasure.battleConfig.nodeName!, treasure.helpButton),
        HeroTavernPopup tavern when !tried.Contains("look") => Once("look", tavern.GetComponentsInChildren<HeroTavernPopupSlot>()
            .Find(slot => slot.faction == player.faction)?.recruitButton) ?? FirstOpen(tavern.row._leftButton, tavern.row._rightButton),
        PvpChatPopup chat => chat._phrases.gameObject.GetComponentsInChildren<TextButton>().Select(phrase => Once(phrase.text ?? "", phrase))
            .FirstOrDefault(phrase => phrase != null),
        CustomMessagePopup message => Write(message.message, "Well met!") ?? Once("message", message.sendButton),
        ClansPopupInfo clan => (player.diamonds >= PriceOfPoster ? Once("advertisement", clan.adButton) : null)
            ?? Once("language", clan.languages.more) ?? Once("rules", clan.saveButton),
        AdditionalContentPopup island when player.additionalContentTimer > 0 => Once("wait for the next battle",
            island._nodes.gameObject.GetComponentsInChildren<CustomIslandEvent>().Find(node => node._button.IsEnabled)?._button),
        ClansPopupAd poster => player.Check(poster.diamondsButton.price) ? Once("poster", poster.diamondsButton) : null,
        BuyCreatureChestOfferPopup shop => player.Check(shop.diamondBuyButton.price) ? Once("creature chest", shop.diamondBuyButton) : null,
        EventAssembleTeamPopup team => Once("dismissed mate", team.members.GetComponentsInChildren<QvButtonBase>().FirstOrDefault()),
        RecoverEmailPasswordPopup letter => Once("password", letter._recoverButton),
        _ => null,
    };

    /// <summary>The offer of another chest appears a moment after the last slot was opened.</summary>
    public override bool WaitsFor(Popup popup) => popup is EventMainRewardPopup { _rerollOpacity.opacity: < 1 } chest
        && !tried.Contains("another chest") && looks < MaxLooks
        && !chest.slots.gameObject.GetComponentsInChildren<QvButtonBase>().Exists(slot => slot.IsEnabled) && looks++ < MaxLooks;

    /// <summary>
    /// The order matters: a closed button fails before Add, so its deed stays untried. If credits
    /// is closed, account gets its turn now and credits on a later call.
    /// </summary>
    private Component? Once(object deed, QvButtonBase? button) => FirstOpen(button) is { } open && tried.Add(deed) ? open : null;
}
