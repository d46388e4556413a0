using System.Collections;

namespace Hexbanner;

/// <summary>
/// Shows the rewards of a chest in a row of closed slots, which the player opens one by one. The rewards were given before, so
/// closing the popup early loses nothing.
/// </summary>
public partial class Shop2ChestResultPopup : Popup
{
    private const float ButtonSeconds = 0.5f;

    public Transform slots;
    public float slotsSpacing;

    /// <summary>A closed slot, with its button.</summary>
    public QvSprite slotLockedPrototype;

    // Templates of an open slot, by rarity.
    public Shop2ChestResultSlot specialAnim, legendAnim, eliteAnim, rareAnim, commonAnim;

    public Celebration celebration;

    /// <summary>An open chest or a pile of books, behind the slots.</summary>
    public QvSprite? source;

    /// <summary>A click on the chest opens the next slot.</summary>
    public QvButton? sourceArea;

    public QvOpacityController? expContainer;
    public QvTextMesh? expLabel;
    public QvTextMesh tapLabel;
    public QvTextMesh titleLabel;
    public QvButtonBase button;
    public QvOpacityController buttonOpacity;

    /// <summary>Receives the back key while the visible button hasn't appeared yet.</summary>
    public QvButtonBase backButton;

    // Set by the caller.
    public List<ChestResult> results = [];
    public ChestResultType type;

    /// <summary>
    /// The sprite of the open chest in the bundle "Shop", or of a scroll in "Spells". Null for a violet chest and a pile of books.
    /// </summary>
    public string? openChest;

    /// <summary>The number of stars that the chest brings for the season's voyage.</summary>
    public int stars;

    /// <summary>Selects the open chest that looks like the closed one of this type.</summary>
    public ChestType? chest { set => openChest = FindOpenChest(value); }

    private readonly List<QvButtonBase> _lockedSlots = [];
    private int _nextSlot;

    /// <summary>The number of results on this page and those before it.</summary>
    private int _placed;

    /// <summary>The number of cards that fit on the narrowest screen. Further ones follow on other pages.</summary>
    protected virtual int cardsPerPage => 5;

    /// <summary>Called when the popup has closed and its experience is enough for a new level.</summary>
    public Action? onLevelUp { get; set; }

    /// <summary>Seconds between the opening of the last slot and the appearance of the button.</summary>
    protected virtual float finalSeconds => 0.8f;

    protected override void OnCreate()
    {
        base.OnCreate();
        // The popup has no window, and a click beside a slot must not close it.
        touchLayer.CancelCheckDelegate = _ => false;
    }

    protected override void OnConfigure()
    {
        var (title, tap) = GetTexts();
        titleLabel.text = Localization.GetMessage(title);
        tapLabel.text = Localization.GetMessage(tap);
        ShowSource();
        TakeExperience();
        ShowPage();
        celebration.Begin(results.Select(RarityOf).DefaultIfEmpty().Max());
        button.Tap = _ => TakePage();
        backButton.Tap = _ => GoBack();
        if (sourceArea != null)
            sourceArea.Tap = _ => _lockedSlots.Find(IsClosed)?.DoTap();
        if (results.Count == 0)
            StartCoroutine(ShowButton(0));
    }

    /// <summary>The back key first opens the slots that are still closed, so that nobody misses a reward.</summary>
    private void GoBack()
    {
        if (_lockedSlots.FindAll(IsClosed) is { Count: > 0 } closed)
            closed.ForEach(locked => locked.DoTap());
        else if (_placed == results.Count)
            OnCloseTap();
        else
            TakePage();
    }

    private static bool IsClosed(QvButtonBase locked) => locked != null && locked.Tap is not null;

    /// <summary>All pages have about the same number of cards.</summary>
    private void ShowPage()
    {
        var left = results.Count - _placed;
        var pages = (left + cardsPerPage - 1) / cardsPerPage;
        var count = pages == 0 ? 0 : (left + pages - 1) / pages;
        for (var i = 0; i < count; i++)
            AddLockedSlot(results[_placed + i], GetPlace(i, count));
        _placed += count;
        ((TextButton)button).text = pages > 1
            ? Localization.GetMessageFormat("Shop2ChestResultPopup.More", left - count)
            : Localization.GetMessage("RewardPopup.Take");
    }

    private void TakePage()
    {
        if (_placed == results.Count)
        {
            OnTake();
            return;
        }
        _lockedSlots.Clear();
        for (var i = slots.childCount - 1; i >= 0; i--)
            Destroy(slots.GetChild(i).gameObject);
        (buttonOpacity.opacity, tapLabel.opacity) = (0, 1);
        if (sourceArea != null)
            sourceArea.ShouldReceiveInput = true;
        ShowPage();
    }

    protected virtual (string title, string tap) GetTexts() => type switch
    {
        ChestResultType.Spells => ("Shop2ChestResultPopup.TitleSpell", "Shop2ChestResultPopup.InfoLabelSpell"),
        ChestResultType.Resources => ("Shop2ChestResultPopup.TitleResource", "Shop2ChestResultPopup.InfoLabelResource"),
        ChestResultType.Random => ("Shop2ChestResultPopup.ChestRandom", "Shop2ChestResultPopup.TapToGet"),
        ChestResultType.Prison => ("Shop2ChestResultPopup.TitlePrison", "Shop2ChestResultPopup.InfoLabelPrison"),
        ChestResultType.HeavenForge when this is not Shop2ChestResultPopupExtra =>
            ("Shop2ChestResultPopup.ForgeTitle", "Shop2ChestResultPopup.TapToGet"),
        _ => ("Shop2ChestResultPopup.Title0",
            results.Count == 1 ? "Shop2ChestResultPopup.TapToGet" : "Shop2ChestResultPopup.InfoLabel3"),
    };

    private void ShowSource()
    {
        if (source == null)
            return;
        if (type == ChestResultType.Spells)
            source.ShowFitted(QvSpriteBundle.Load("Spells"), openChest ?? "library", 0.8f * SourceSize);
        else if (type == ChestResultType.Prison)
            ShowPrison("prison");
        else if (openChest is not null)
            source.ShowFitted(QvSpriteBundle.Load("Shop"), openChest, SourceSize);
    }

    private void ShowPrison(string icon) => source!.ShowFitted(QvSpriteBundle.Load("MapIcons"), icon, 0.8f * SourceSize);

    private static string? FindOpenChest(ChestType? chest) => chest switch
    {
        ChestType.ScrollFree => ComplexBundleScroll.GetIconSprite(ComplexBundleScroll.Free),
        ChestType.ScrollNormal => ComplexBundleScroll.GetIconSprite(ComplexBundleScroll.Normal),
        ChestType.Free => "chest1_open",
        ChestType.Normal => "chest2_open",
        ChestType.Premium or ChestType.PremiumWithLegend or ChestType.Duel => "chest4_open",
        ChestType.PremiumSpecial => "chest_special_open",
        ChestType.RandomTiny => "chest_random_tiny_open",
        ChestType.RandomSmall => "chest_random_small_open",
        ChestType.RandomAverage => "chest_random_average_open",
        ChestType.RandomLarge => "chest_random_large_open",
        ChestType.RandomHuge => "chest_random_huge_open",
        ChestType.RandomBig => "chest_random_big_open",
        ChestType.RandomBiggest => "chest_random_biggest_open",
        ChestType.WarriorChest => "chest_warrior_open",
        _ => null,
    };

    /// <summary>Removes the experience from the results and shows its sum in a line of its own.</summary>
    private void TakeExperience()
    {
        var sum = results.OfType<ChestResultXP>().Sum(result => result.amount);
        results.RemoveAll(result => result is ChestResultXP);
        if (expContainer == null || expLabel == null)
            return;
        var gains = new List<string>();
        if (sum > 0 && !Player.current.isAtLastLevel)
            gains.Add(Localization.GetMessageFormat("BattleEnd.XP", sum));
        if (stars > 0)
            gains.Add("+" + Localization.GetMessageFormat("TaskPopup.Stars", stars));
        expContainer.opacity = gains.Count > 0 ? 1 : 0;
        expLabel.text = string.Join('\n', gains);
    }

    /// <summary>The slots form an arc over the chest.</summary>
    protected virtual Vector2 GetPlace(int index, int count)
    {
        const float Fall = 12;
        var fromMiddle = index - (count - 1) / 2f;
        return new(slotsSpacing * fromMiddle, -Fall * fromMiddle * fromMiddle);
    }

    private void AddLockedSlot(ChestResult result, Vector2 place)
    {
        var locked = Instantiate(slotLockedPrototype);
        Utilities.AttachTo(locked.transform, slots);
        locked.transform.localPosition = new Vector3(place, 0);
        locked.GetComponent<QvOpacityController>()!.opacityController = opacityController;
        var lid = locked.GetComponent<QvButtonBase>()!;
        lid.Tap = tapped => OnSlotTap(tapped, result);
        _lockedSlots.Add(lid);
    }

    private void OnSlotTap(QvButtonBase locked, ChestResult result)
    {
        if (!isAppeared)
            return;
        locked.IsEnabled = false;
        locked.Tap = null;
        var slot = Instantiate(GetPrototype(result));
        Utilities.AttachTo(slot.transform, slots);
        slot.transform.localPosition = locked.transform.localPosition;
        slot.opacityController.opacityController = opacityController;
        ConfigureSlot(slot, result);
        Destroy(locked.gameObject);
        if (type == ChestResultType.Prison && source != null)
            ShowPrison("prison_open");
        if (++_nextSlot == _placed)
            StartCoroutine(ShowButton(finalSeconds));
    }

    protected virtual void ConfigureSlot(Shop2ChestResultSlot slot, ChestResult result) => slot.Configure(result, false);

    private Shop2ChestResultSlot GetPrototype(ChestResult result) => RarityOf(result) switch
    {
        0 or 1 => commonAnim,
        2 => rareAnim,
        3 => eliteAnim,
        4 => legendAnim,
        _ => specialAnim,
    };

    /// <summary>The colour of a result's frame, from 0 to 5.</summary>
    private static int RarityOf(ChestResult result)
    {
        const int Special = 5;
        return result switch
        {
            ChestResultUnit { isSpecial: true } or ChestResultUnit { isPrize: true } => Special,
            ChestResultUnit { creature: { } creature } => Kit.RarityOf((int)creature.rareness),
            ChestResultResources found => Kit.RarityOf(Math.Min((int)found.resource.Rareness, (int)CreatureRareness.Legend)),
            ChestResultEquipment { item: { } item } => item.GetFrameRarity(null),
            ChestResultScroll { spell.tier: 3 } => Kit.RarityOf((int)CreatureRareness.Elite),
            ChestResultScroll { spell.tier: 2 } => Kit.RarityOf((int)CreatureRareness.Rare),
            _ => 0,
        };
    }

    protected virtual IEnumerator ShowButton(float after)
    {
        // The button appears in front of the chest.
        if (sourceArea != null)
            sourceArea.ShouldReceiveInput = false;
        tapLabel.opacity = 0;
        yield return new WaitSeconds(after);
        for (var time = 0f; time < ButtonSeconds; time += Time.unscaledDelta)
        {
            buttonOpacity.opacity = time / ButtonSeconds;
            yield return null;
        }
        buttonOpacity.opacity = 1;
    }

    protected virtual void OnTake() => OnCloseTap();

    private void OnCloseTap()
    {
        if (!isReady)
            return;
        Close();
        if (Player.current.ShouldLevelUp() > 0)
            onLevelUp?.Invoke();
        CityScreen.current?.WaitForLevelUp();
        WorldMap.current?.RefreshState();
    }
}
