/*
 * Runs the hero sheet, which shows experience, attributes and equipment and lets the player switch
 * presets or open a slot's item list. OnConfigure wires the controls and then starts Load, which
 * fills the sheet by way of RefreshPremium and ConfigurePopup. Refresh updates just attributes and
 * slots, for instance after the item list has closed. What is shown comes from virtual members, so
 * a subclass can put another hero in place of Player.current.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The hero sheet: leadership, equipment and blessing.</summary>
public partial class HeroPopup : TooltipPopup
{
    public QvTextMesh heroNameLabel;
    public QvTextMesh clanNameLabel;
    public QvTextMesh level;
    public ProgressBar xp;
    public FigureView hero;
    public QvButtonBase okButton;

    /// <summary>One for each equipment slot.</summary>
    public HeroPopupSlot[] _slots;

    public HeroPopupAttribute[] _attrs;

    /// <summary>Buttons of the equipment presets; none for other players' heroes.</summary>
    public TextButton[] extraEquip = [];

    /// <summary>
    /// True from OnPreConfigure until Load has filled the sheet; CheckLoading reports it. An
    /// override of Load has to clear it as well.
    /// </summary>
    private bool _loading;

    // Data of the hero on show. HeroProfilePopup overrides it for other players.

    protected virtual IPlayerProvider? GetPlayerProvider() => Player.current;

    protected virtual int xpPlayer => Player.current.xp;

    protected virtual int levelPlayer => Player.current.level;

    /// <summary>The hero belongs to a bot, whose data isn't shown.</summary>
    protected internal virtual bool isBot => false;

    protected internal virtual int GetEquipPreset() => Player.current.mainEquipPreset;

    protected internal virtual IPlayerItemData? GetEquippedItem(PlayerItemSlot slot) =>
        Player.current.GetEquippedItem(slot, GetEquipPreset());

    protected virtual string heroName => Localization.GetMessage("HeroPopup.YourHero");

    protected virtual string clanName => "";

    public static HeroPopup Spawn() => Spawn(Prototype<HeroPopup>());

    protected override bool CheckLoading() => _loading;

    protected override void OnPreConfigure()
    {
        base.OnPreConfigure();
        _loading = true;
    }

    protected override void OnConfigure()
    {
        // Slot i belongs to row i of Tables.ItemSlots, so both need the same order and at least as
        // many rows as slots.
        for (var i = 0; i < _slots.Length; i++)
        {
            _slots[i].Configure(this, Tables.ItemSlots[i]);
            Explain(_slots[i].tile.button, _slots[i].Explain);
        }
        // The experience hint is about the player's own points, so other heroes don't get it.
        if (GetPlayerProvider() == Player.current)
            Explain(Kit.HintArea(xp.transform, 0, 0, 280, 40), static () => PlayerXPBar.Explain());
        foreach (var attribute in _attrs)
            Explain(attribute.hintButton, () => new Hint(attribute.line.title.text!, attribute.GetTooltip()));
        for (var i = 0; i < extraEquip.Length; i++)
        {
            // ConfigurePopup compares this Index with the preset, so it has to be set before Load
            // starts below.
            extraEquip[i].Index = i;
            extraEquip[i].Tap = OnExtraEquipTap;
            Explain(extraEquip[i], static () => new Hint(
                Localization.GetMessage("HeroPopup.Outfits"),
                SwapEquipPopup.isAllowed ? Localization.GetMessage("HeroPopup.OutfitsText") : SwapEquipPopup.condition));
        }
        if (blessButton != null)
            Explain(blessButton, static () => new Hint(
                Localization.GetMessage("HeroPopup.Blessing"), Localization.GetMessage("HeroPopup.BlessingText")));
        StartCoroutine(Load());
    }

    /// <summary>Fills the sheet. The popup appears when the routine has ended.</summary>
    protected virtual IEnumerator Load()
    {
        // Comes before the preset is read, because without a blessing it selects preset 0, and the
        // next line must see that choice.
        RefreshPremium();
        ConfigurePopup(GetEquipPreset());
        _loading = false;
        yield break;
    }

    /// <summary>Selects an equipment preset and refreshes the sheet.</summary>
    public void ConfigurePopup(int preset)
    {
        // The cast turns a negative preset into a huge number, so one comparison checks both ends.
        // With no preset buttons the test fails for every value, and the player's own preset stays
        // untouched while another hero is shown.
        if ((uint)preset < (uint)extraEquip.Length)
        {
            Player.current.mainEquipPreset = preset;
            Player.current.RefreshState();
        }
        foreach (var button in extraEquip)
        {
            var isLocked = button.Index != preset && !SwapEquipPopup.isAllowed;
            // Only the selected button ignores taps. A locked one still takes them, so that
            // OnExtraEquipTap can run its check.
            button.ShouldReceiveInput = button.Index != preset;
            button.look = button.Index == preset ? ButtonLook.Main : isLocked ? ButtonLook.Plain : ButtonLook.Info;
            button.content.gameObject.GetComponentInChildren<QvSprite>()!.Play(isLocked ? "lock" : "shield");
        }
        heroNameLabel.text = heroName;
        clanNameLabel.text = clanName;
        ShowExperience();
        // With no owner, an unknown faction or a missing skin, the figure stays as it was.
        if (GetPlayerProvider() is { faction: not CreatureFaction.Unknown } owner && SkinMetadata.Find(owner.skinId) is { } skin)
            hero.Show(skin);
        Refresh();
    }

    private void ShowExperience()
    {
        level.text = isBot ? "?" : levelPlayer.ToString();
        // Row level - 1 holds the start of a level and row level its end. Level 1 runs from row 0
        // to row 1; a level at or beyond the table's length uses the last two rows. The table
        // needs at least two rows, or Clamp throws.
        var next = Math.Clamp(levelPlayer, 1, Tables.Levels.Length - 1);
        var (from, to) = (Tables.Levels[next - 1].XP, Tables.Levels[next].XP);
        // The cast avoids integer division: 1,500 points between 1,000 and 3,000 give 0.25 and not
        // 0.
        xp.share = isBot ? 0 : (xpPlayer - from) / (float)(to - from);
        xp.text = isBot ? "???" : $"{PlayerXPBar.FormatPoints(xpPlayer)}/{PlayerXPBar.FormatPoints(to)}";
    }

    public void Refresh()
    {
        foreach (var attribute in _attrs)
            attribute.Refresh(GetPlayerProvider(), GetEquipPreset(), isBot);
        foreach (var slot in _slots)
            slot.Refresh();
    }

    protected override void OnOpen()
    {
        okButton.Tap = CloseHandler;
        base.OnOpen();
    }

    /// <summary>An equipment slot can be tapped when the player owns an item for it.</summary>
    protected internal virtual bool CanTap(HeroPopupSlot slot) => HasItems(slot.slot);

    protected internal virtual void OnSlotTap(HeroPopupSlot slot) => OpenItemSlot(slot.slot);

    /// <summary>
    /// Looks at the items of Player.current whichever hero is on show; an entry with an amount of 0
    /// doesn't count as owned.
    /// </summary>
    public static bool HasItems(PlayerItemSlot slot) =>
        Item.FindFilterSort(item => item.slot == slot).Exists(item => Player.current.GetItem(item) is { amount: > 0 });

    /// <summary>Opens the list of owned items for an equipment slot. The sheet is hidden meanwhile.</summary>
    public HeroItemsPopup OpenItemSlot(PlayerItemSlot slot)
    {
        var items = Spawn(Prototype<HeroItemsPopup>());
        items.slot = slot;
        StartCoroutine(WaitForItems(items));
        return items;
    }

    private IEnumerator WaitForItems(HeroItemsPopup items)
    {
        // Keeps the sheet visible until the list has appeared, so there is no empty moment between
        // them. The other two conditions end the wait if the list is gone or finished before it
        // was ever visible.
        while (items != null && !items.isVisible && !items.isFinished)
            yield return null;
        SetOpacity(0);
        yield return Utilities.WaitForPopup(items);
        // Runs while the sheet is still hidden, so it reappears with the changed equipment already
        // in place.
        Refresh();
        SetOpacity(1);
    }

    private void OnExtraEquipTap(QvButtonBase button)
    {
        if (SwapEquipPopup.CheckAllowed())
            ConfigurePopup(button.Index);
    }

    /// <summary>
    /// Handles the attribute rows only, one per call: the first whose button has fired gets the
    /// tooltip. False means that nothing was shown.
    /// </summary>
    protected override bool CheckTooltipsFire()
    {
        if (Array.Find(_attrs, attribute => attribute.hintButton.fireAction) is not { } tapped)
            return false;
        ShowTooltip(tapped.line.icon.transform.position + new Vector3(0, 20, -3), tapped.GetTooltip());
        return true;
    }
}
