namespace Hexbanner;

/// <summary>The start popup of a treasure challenge. It shows all battles of the series and which ones are won.</summary>
public sealed partial class ChallengeTreasureBattleStartPopup : BattleStartPopup
{
    public ChallengeTreasureBattleStartPanel challengePanel5Prototype;
    public QvSprite trophySprite;
    public QvButtonBase trophyArea;
    public QvButtonBase helpButton;

    public ChallengeTreasureData challengeData { get; set; } = null!;

    /// <summary>The number of victories so far.</summary>
    public int countWinBattle { get; set; }

    /// <summary>The sprite of the treasure.</summary>
    public string NameTrophySprite { get; set; } = "";

    /// <summary>Called by the help button.</summary>
    public Action? OnHelp { get; set; }

    /// <summary>The tooltip of the help button.</summary>
    public string rules { get; set; } = "";

    protected override void ConfigureKind()
    {
        trophySprite.Play(NameTrophySprite);
        helpButton.Tap = _ => OnHelp?.Invoke();
        Explain(helpButton, () => new Hint("", rules));
        Explain(trophyArea, () => new Hint("", rules));
    }

    protected override void ConfigureEnemyPanel()
    {
        var panel = Instantiate(challengePanel5Prototype);
        Utilities.AttachTo(panel.transform, enemyPanel);
        panel.opacityController.opacityController = opacityController;
        panel.ground.Show(BattleArenas.FindBackdrop(battleConfig.scene), 0.72f);
        panel.Configure(challengeData);
        panel.Set(challengeData, countWinBattle);
        panel.Explain(this, challengeData);
    }

    protected override void ConfigureRewardLabel() =>
        ShowGoldPercent("ChallengeHeroBattleStartPopup.GoldPercent", challengeData.coeffGold);
}

/// <summary>One icon for each battle of the series, five per row.</summary>
public sealed class ChallengeTreasureBattleStartPanel : Component
{
    private const int SlotsInLine = 5;

    public QvOpacityController opacityController;
    public Landscape ground;
    public ChallengeTreasureBattleStartSlot slotPrototype;
    public Transform slotsContainer;
    public float slotsSpacingX = 75;

    /// <summary>The height of the first row when there are two, relative to a single row.</summary>
    public float _up = 35;

    private ChallengeTreasureBattleStartSlot[] _slots = [];

    public void Configure(ChallengeTreasureData data)
    {
        var top = data.challenge.Length <= SlotsInLine ? 0 : _up;
        _slots = [.. data.challenge.Select((_, battle) =>
        {
            var slot = Instantiate(slotPrototype);
            Utilities.AttachTo(slot.transform, slotsContainer);
            slot.transform.localPosition = new Vector3(
                battle % SlotsInLine * slotsSpacingX, top - battle / SlotsInLine * slotsSpacingX, 0);
            slot.opacityController.opacityController = opacityController;
            return slot;
        })];
    }

    public void Set(ChallengeTreasureData data, int won)
    {
        for (var battle = 0; battle < _slots.Length; battle++)
            _slots[battle].Set(data, battle, battle < won);
    }

    /// <summary>Each icon tells whom the player meets in its battle.</summary>
    public void Explain(Popup popup, ChallengeTreasureData data)
    {
        for (var i = 0; i < _slots.Length; i++)
        {
            var battle = i;
            popup.Explain(_slots[i].area, () => new Hint(
                Localization.GetMessageFormat("ChallengeTreasureBattleStartPopup.Battle", battle + 1), DescribeArmy(data.challenge[battle])));
        }
    }

    private static string DescribeArmy(ChallengeTreasure battle) => string.Join("\n", battle.enemies
        .Where(enemy => enemy.count > 0)
        .GroupBy(enemy => enemy.id, enemy => enemy.count)
        .Select(kind => CreatureMetadata.Find(kind.Key) is { } creature ? $"{creature.title} × {Tables.FormatAmount(kind.Sum())}" : "")
        .Where(line => line != ""));
}

public sealed class ChallengeTreasureBattleStartSlot : Component
{
    public QvOpacityController opacityController;
    public QvSprite portrait;
    public float portraitSize;
    public QvSprite tick;
    public QvButtonBase area;

    /// <summary>Won battles show a tick instead of the enemy's icon.</summary>
    public void Set(ChallengeTreasureData data, int battle, bool won)
    {
        tick.opacity = won ? 1 : 0;
        if (won)
            return;
        portrait.ChangeBundle(QvSpriteBundle.Load(data.challenge[battle].bundle), data.challenge[battle].portrait);
        var area = portrait.GetSpriteArea(Vector2.One, Vector2.Zero);
        var scale = portraitSize / Math.Max(1, Math.Max(area.width, area.height));
        portrait.SetScaleOffset(new Vector2(scale), -area.center * scale);
    }
}
