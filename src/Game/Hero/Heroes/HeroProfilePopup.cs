/*
 * Shows another player's hero by answering the base popup's questions from a DuelsEnemy. That
 * record is either handed to Create or, when just an account id is known, fetched by Ask at the
 * start of Load. Until it arrives the overrides return neutral values, such as level 1 and an
 * empty name. Equipment is read with preset -1, and tapping a slot opens a hint instead of
 * changing anything.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The hero sheet of another player.</summary>
public sealed partial class HeroProfilePopup : HeroPopup
{
    public QvButtonBase armyButton;

    /// <summary>Account whose profile is requested when <see cref="player"/> isn't set.</summary>
    public int playerId;

    public DuelsEnemy? player;
    public Action<HeroProfilePopup>? onClose;

    public static HeroProfilePopup Create(DuelsEnemy player)
    {
        var popup = Spawn(Prototype<HeroProfilePopup>());
        // Has to be set before Load runs, which would otherwise find no player and request a
        // profile by playerId.
        popup.player = player;
        return popup;
    }

    public static HeroProfilePopup Create(int playerId)
    {
        var popup = Spawn(Prototype<HeroProfilePopup>());
        popup.playerId = playerId;
        return popup;
    }

    protected override IPlayerProvider? GetPlayerProvider() => player;

    protected override int xpPlayer => player?.xp ?? 0;

    protected override int levelPlayer => player?.level ?? 1;

    /// <summary>
    /// A missing player counts as a bot; endTimeBlessing relies on this when it reads player
    /// without a null check.
    /// </summary>
    protected internal override bool isBot => player is null or { isBot: true };

    protected internal override int GetEquipPreset() => -1;

    protected internal override IPlayerItemData? GetEquippedItem(PlayerItemSlot slot) => player?.GetEquippedItem(slot, -1);

    protected override string heroName => player?.name ?? "";

    /// <summary>
    /// A clan name of "-" stands for no clan and is shown as blank.
    /// </summary>
    protected override string clanName => player is null or { clanName: "-" } ? "" : player.clanName;

    protected override double endTimeBlessing => isBot ? 0 : player!.endTimeBlessing;

    protected override void OnConfigure()
    {
        armyButton.Tap = _ =>
        {
            Spawn(Prototype<ArmyProfilePopup>()).player = player;
            Close();
        };
        base.OnConfigure();
    }

    protected override void OnClose()
    {
        onClose?.Invoke(this);
        base.OnClose();
    }

    protected override IEnumerator Load()
    {
        if (player is null)
            yield return Ask();
        // Tested again because a failed Ask leaves player null and has already closed the popup,
        // so there is nothing for the base to load.
        if (player is not null)
            yield return base.Load();
    }

    private IEnumerator Ask()
    {
        using var request = Remote.GetProfile(playerId);
        yield return LoadingPopup.WaitFor(request, Localization.GetMessage("HeroProfilePopup.Getting"), 0.5f);
        if (request.status != RemoteRequestStatus.OK)
        {
            // An error without a code, or with one not listed, ends in the general "not available"
            // message.
            Close(Localization.GetMessage(request.error?.code switch
            {
                "invalid_input" => "AuthenticateEmailPopup.WrongData",
                "is_banned" => "HeroProfilePopup.BannedUser",
                "not_found" => "HeroProfilePopup.UserNotExist",
                _ => "HeroProfilePopup.ProfileNotAvailable",
            }));
            yield break;
        }
        player = DuelsEnemy.Read(request.result, true);
        // Faction and skin are replaced together, so that the skin fits the faction.
        if (player.faction == CreatureFaction.Unknown)
        {
            player.faction = CreatureFaction.Knights;
            player.skinId = "KnightsCommon";
        }
    }

    /// <summary>Shows only whether the other player is blessed, not for how long.</summary>
    protected override void RefreshPremium()
    {
        ShowBlessing(hasBlessing ? "V" : "X");
        timeNode.opacity = 0;
        getPremium.text = Localization.GetMessage(
            isBot ? "HeroProfilePopup.Bot" : hasBlessing ? "HeroProfilePopup.Blessed" : "HeroProfilePopup.NotBlessed");
    }

    /// <summary>
    /// Since item is null for bots, this also makes their slots untappable.
    /// </summary>
    protected internal override bool CanTap(HeroPopupSlot slot) => slot.item is not null;

    protected internal override void OnSlotTap(HeroPopupSlot slot) => slot.item?.item?.ShowHint(slot.item);
}
