namespace Hexbanner;

/// <summary>Returns the content of an army slot; false when the slot is empty.</summary>
public delegate bool BattleStartPanelSlotDelegate(int index, out BattleSlotConfiguration slot, out int morale);

/// <summary>One army in the popup before a battle. Parts that the template leaves out aren't shown.</summary>
public class BattleStartPanel : Component
{
    public QvOpacityController opacityController;

    /// <summary>One child for each slot.</summary>
    public Transform unitsContainer;

    /// <summary>The distance between two slots in a row.</summary>
    public float slotStep;

    /// <summary>The arena and the leader of the army; null for special armies.</summary>
    public Landscape? ground;
    public FigureView? leader;

    /// <summary>The elements beside the leader, mirrored for an enemy.</summary>
    public Transform? besideLeader;

    public QvSprite? enemySprite;

    // Buttons to switch between squads.
    public QvSprite? leftButtonSprite;
    public QvSprite? rightButtonSprite;
    public QvSprite? presetPageSprite;
    public QvTextMesh? presetPage;
    public QvSpriteButton? leftButton;
    public QvSpriteButton? rightButton;

    public GameObject? furyConfig;
    public QvTextMesh? furyPercentLabel;
    public QvTextMesh? furyTimerLabel;
    public QvSpriteButton? furyHelpButton;
    public QvSprite? furyHelpButtonSprite;

    public QvTextMesh? equipPresetLabel;
    public QvButtonBase? equipPresetButton;

    public AdditionalContentType contentType = AdditionalContentType.Unknown;

    private BattleStartUnit[] _units = [];
    private bool _clickable;
    private bool isEnemyArmy;

    /// <summary>The time on the label, which is written once a second.</summary>
    private long? shownFurySeconds;

    public int totalUnitsCount { get; private set; }

    /// <summary>Adds a tooltip to a button of the panel.</summary>
    public Action<QvButtonBase, Func<Hint?>>? explain { get; set; }

    /// <summary>Called when a slot was tapped.</summary>
    public Action<BattleStartPanel, BattleStartUnit>? selected { get; set; }

    public virtual void Configure(BattleStartUnit unitPrototype, bool clickable, bool isEnemy, bool isFury)
    {
        var player = Player.current;
        if (player.currentPreset == Player.DefensePreset)
            player.currentPreset = 0;
        player.currentEquipPreset = player.GetPresetEquip(player.currentPreset);
        _clickable = clickable;
        ShowPage(player.currentPreset);
        SetOpacity(isEnemy ? 1 : 0, enemySprite);
        SetOpacity(isEnemy ? 0 : 1, leftButtonSprite, rightButtonSprite, presetPageSprite, presetPage);
        if (isEnemy && equipPresetButton != null)
            equipPresetButton.gameObject.SetActive(false);
        if (isFury)
            ShowFury(player);
        ShowSide(isEnemy);
        _units = new BattleStartUnit[unitsContainer.childCount];
        for (var i = 0; i < _units.Length; i++)
            _units[i] = MakeUnit(unitPrototype, i);
    }

    public void Set(BattleStartPanelSlotDelegate slotDelegate)
    {
        totalUnitsCount = 0;
        var strongest = default(BattleSlotConfiguration);
        foreach (var unit in _units)
        {
            if (!slotDelegate(unit.index, out var slot, out var morale))
                slot = default;
            if (StrengthOf(slot) > StrengthOf(strongest))
                strongest = slot;
            totalUnitsCount += slot.count;
            unit.Set(slot.creature, slot.count, _clickable, morale);
        }
        if (!isEnemyArmy)
            return;
        HideEmptySlots();
        if (leader != null && strongest.creature != null)
            leader.Show(strongest.creature);
    }

    /// <summary>
    /// Only the player can fill empty slots. Those of the enemy are hidden, and the remaining ones of each row are centred.
    /// </summary>
    private void HideEmptySlots()
    {
        foreach (var unit in _units)
            unit.opacityController.opacity = unit.isEmpty ? 0 : 1;
        foreach (var line in _units.Where(unit => !unit.isEmpty).Select(unit => unit.transform.parent!).GroupBy(place => place.localPosition.Y))
        {
            var x = -slotStep * (line.Count() - 1) / 2;
            foreach (var place in line.OrderBy(place => place.localPosition.X))
            {
                place.localPosition = place.localPosition with { X = x };
                x += slotStep;
            }
        }
    }

    public void ShowGround(string scene)
    {
        if (ground != null)
            ground.Show(BattleArenas.FindBackdrop(scene), isEnemyArmy ? 0.72f : 0.28f);
    }

    /// <summary>For an army that the player can't choose.</summary>
    public void HidePages()
    {
        SetOpacity(0, presetPageSprite, presetPage);
        foreach (var button in (QvButtonBase?[])[leftButton, rightButton, equipPresetButton])
            if (button != null)
                button.gameObject.SetActive(false);
    }

    private static float StrengthOf(BattleSlotConfiguration slot) =>
        slot.creature == null ? 0 : slot.creature.leadership * Math.Max(1, slot.count);

    /// <summary>Makes the two armies face each other.</summary>
    private void ShowSide(bool isEnemy)
    {
        isEnemyArmy = isEnemy;
        if (leader == null || besideLeader == null)
            return;
        if (!isEnemy)
        {
            leader.ShowOwnHero();
            return;
        }
        leader.transform.localPosition *= new Vector3(-1, 1, 1);
        besideLeader.localPosition *= new Vector3(-1, 1, 1);
        leader.LookLeft();
    }

    public void UpdateSlots(Action<BattleStartUnit> action) => Array.ForEach(_units, action);

    /// <summary>Shows the number of the squad, and its equipment set.</summary>
    public void ShowPage(int preset)
    {
        if (presetPage != null)
            presetPage.text = (preset + 1).ToString();
        if (equipPresetLabel != null)
            equipPresetLabel.text = (Player.current.GetPresetEquip(preset) + 1).ToString();
    }

    private BattleStartUnit MakeUnit(BattleStartUnit prototype, int index)
    {
        var unit = Instantiate(prototype);
        Utilities.AttachTo(unit.transform, unitsContainer.GetChild(index));
        unit.opacityController.opacityController = opacityController;
        unit.index = index;
        unit.selected = tapped => selected?.Invoke(this, tapped);
        explain?.Invoke(unit.button, unit.Explain);
        return unit;
    }

    /// <summary>After several victories in a row the enemies are stronger for a while.</summary>
    private void ShowFury(Player player)
    {
        var fury = (int)MathF.Round(player.GetCurrentFury(false, 0, 0, contentType));
        if (fury <= Player.NoFury)
            return;
        if (enemySprite != null)
        {
            enemySprite.Play("raid_hard");
            enemySprite.scale = new Vector2(0.6f);
        }
        if (furyConfig != null)
        {
            SetOpacity(0, enemySprite);
            furyConfig.SetActive(true);
            explain?.Invoke(Kit.HintArea(furyConfig.transform, 30, 0, 210, 60), ExplainBadge);
            if (furyPercentLabel != null)
                furyPercentLabel.text = fury + "%";
            ShowFuryTimer();
        }
        SetOpacity(1, furyHelpButtonSprite);
        if (furyHelpButton == null)
            return;
        furyHelpButton.Tap = _ => AlertPopup.Create(ExplainBadge()!.Value.text);
        explain?.Invoke(furyHelpButton, ExplainBadge);
    }

    private void ShowFuryTimer()
    {
        var seconds = Player.current.GetFurySeconds(contentType);
        if (furyTimerLabel == null || seconds == shownFurySeconds)
            return;
        shownFurySeconds = seconds;
        furyTimerLabel.text = Player.current.GetCurrentFuryTimer(contentType);
    }

    protected override void EachFrame()
    {
        if (furyConfig != null && furyConfig.activeSelf)
            ShowFuryTimer();
    }

    /// <summary>Tells whether the enemies are stronger than usual; null for battles that hide the badge.</summary>
    public Hint? ExplainBadge()
    {
        if (furyConfig == null || !furyConfig.activeSelf)
            return enemySprite is { opacity: 0 }
                ? null
                : new Hint(Localization.GetMessage("BattleStartPanel.Calm"), Localization.GetMessage("BattleStartPanel.CalmText"));
        var fury = (int)MathF.Round(Player.current.GetCurrentFury(false, 0, 0, contentType));
        return new Hint(Localization.GetMessage("BattleStartPanel.Angry"), Localization.GetMessageFormat(
            "BattleStartPanel.Winstreak", fury - Player.NoFury, Player.current.GetCurrentFuryTimer(contentType)));
    }

    private static void SetOpacity(float opacity, params IQvOpaque?[] parts)
    {
        foreach (var part in parts)
            if (part is not null)
                part.opacity = opacity;
    }
}
