/*
 * Keeps the news marks on the buildings in step with the player's chests, scrolls, clan, event and
 * battle pass. Listen subscribes the handlers and then draws the state at entry; later each event
 * makes its handler recompute the mark from player and cache. The duel mark joins three flags, so
 * a handler must update its own flag before it calls ShowDuelIndicator.
 */
namespace Hexbanner;

// Indicators for news on the buildings.
public sealed partial class CityScreen
{
    /// <summary>Name plate of the fair while there is no event.</summary>
    private const string NoEvent = "???";

    /// <summary>
    /// Taken from the name plates while the scene is built, so they are set before Listen runs.
    /// </summary>
    public QvSprite armyIndicator, spellIndicator, duelIndicator, clanIndicator, eventmainIndicator, battlepassIndicator;

    /// <summary>The ship that opens the battle pass, and the sparks that mark a reward on it.</summary>
    public GameObject battlepassObject, battlepassEffect;
    public Countdown battlepassTimer;
    public QvTextMesh eventTitle;

    /// <summary>When the season ends, in seconds of <see cref="Time.real"/>.</summary>
    private double _battlepassEnd;

    private static ChestDuels duelChest => player.chestDuels;

    private void Listen()
    {
        this.Listen(player.onArenaChestConsume, ConsumeArenaChest);
        this.Listen(player.onHuntChestConsume, ConsumeHuntChest);
        this.Listen(player.onBattlepassRewardConsume, ShowBattlepassReward);
        this.Listen(player.onEventmainInit, ShowEventIndicator);
        this.Listen(player.chestFree.onUpdateChest, ShowArmyIndicator);
        this.Listen(player.scrollFree.onUpdateScroll, ShowSpellIndicator);
        this.Listen(duelChest.onChangeStateChest, ShowDuelChest);
        this.Listen(ClansPopupChat.s_onReadMessages, ShowClanIndicator);
        this.Listen(player.onRemoteStatusChanged, ShowClanIndicator);
        this.Listen(player.onChestClanConsume, ShowClanIndicator);
        // Events report changes only, so the present state is drawn by hand. The arena and hunt
        // handlers are left out because they would clear their chest flags.
        ShowEventIndicator();
        ShowArmyIndicator();
        ShowSpellIndicator();
        ShowDuelChest();
        ShowClanIndicator(player);
    }

    protected override void DoDestroy()
    {
        QvTextureManager.current.IncrementBatch();
        base.DoDestroy();
    }

    /// <summary>
    /// Changes opacity only; the object stays active.
    /// </summary>
    private static void Show(IQvOpaque sign, bool isVisible) => sign.opacity = isVisible ? 1 : 0;

    private void ShowEventIndicator()
    {
        ShowEventTitle();
        // Stays lit until the current event is the watched one: watched 12 and current 13 show it,
        // 13 and 13 hide it.
        Show(eventmainIndicator, player.level >= MinLevelOfClans && cache.eventMainAvailable && player.watchedEventmainId != cache.eventmainId);
    }

    private void ShowEventTitle() => eventTitle.text =
        cache.eventMainAvailable ? Localization.GetMessage("Common.EventCaption0") : NoEvent;

    private void ShowArmyIndicator() => Show(armyIndicator, player.chestFree.count >= 1 && player.level >= MinLevelOfMarket);

    private void ShowSpellIndicator() => Show(spellIndicator, player.scrollFree.count >= 1 && player.level >= MinLevelOfMagic);

    private void ShowClanIndicator(Player changed)
    {
        var clan = cache.clans;
        // Last read 40 of 45 counts as unread, 45 of 45 doesn't, and neither does a last id of 0.
        var isUnread = isClanMember && clan.lastIdMessages > 0 && clan.lastIdMessages < clan.maxIdMessages;
        Show(clanIndicator, clan.id > 0 && (isUnread || !player.chestClan.isCollected));
    }

    private void ShowBattlepassReward(bool isWaiting)
    {
        // The ship's state is read at this moment, so it must be active before this call for the
        // sparks to appear.
        battlepassEffect.SetActive(isWaiting && battlepassObject.activeSelf);
        Show(battlepassIndicator, isWaiting);
    }

    private void ShowDuelIndicator() => Show(duelIndicator, _duelChestAvailable || _arenaChestAvailable || _huntChestAvailable);

    private void ShowDuelChest()
    {
        var hasChest = duelChest.count > 0;
        // With 10 medals needed, a chest at 7 shows its mark without sparks; at 10 the sparks and
        // the building's indicator come on.
        _duelChestAvailable = hasChest && duelChest.medalsTotal >= cache.vars.medalsToUnlock;
        chestDuelEffect.SetActive(_duelChestAvailable);
        Show(stoneDuelsStatus, hasChest);
        Show(stoneDuelsStatus2, !hasChest);
        ShowDuelIndicator();
    }

    private void ConsumeArenaChest(string sprite)
    {
        chestArenaEffect.SetActive(false);
        // Exactly one of the first two arguments is true: the first for "magic_ball", the second
        // for any other sprite.
        StoneArenaChangeStatus(sprite == "magic_ball", sprite != "magic_ball", false);
        _arenaChestAvailable = false;
        ShowDuelIndicator();
    }

    private void ConsumeHuntChest(string sprite)
    {
        chestHuntEffect.SetActive(false);
        StoneHuntChangeStatus(sprite == "paw_gold", sprite != "paw_gold", false, diamond: false);
        // Cleared before the indicator is redrawn, which stays lit if a duel or arena chest still
        // waits.
        _huntChestAvailable = false;
        ShowDuelIndicator();
    }
}
