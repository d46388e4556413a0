namespace Hexbanner;

/// <summary>The next chest of the arena or the hunt, with the progress towards it and the button that opens it.</summary>
public sealed class ContestStage : Component
{
    private const float ChestSize = 112;

    /// <summary>Sprites of the chests, by their number of slots.</summary>
    private static readonly string[] chests =
        ["chest_res_tiny", "chest_res_small", "chest_res_average", "chest_res_large", "chest_res_huge"];

    public QvSprite chest;
    public QvButton chestArea;

    /// <summary>What the chest contains; null when all chests have been taken.</summary>
    private string? contents;

    /// <summary>The number of the stage, and its reward.</summary>
    public QvTextMesh toReward, mainToReward;

    public ProgressBar points;
    public QvOpacityController toRewardOpacity, rewardButtonOpacity;
    public QvButtonBase rewardButton;

    /// <summary>The time until the contest ends.</summary>
    public Countdown endTimer;

    /// <param name="endKey">The text key that tells what happens at the end of the contest.</param>
    public static ContestStage Add(Transform parent, float width, float height, string endKey)
    {
        var card = Kit.Cell(parent, width, height);
        Kit.Sheet(card, 0, 0, width, height);
        var middle = (ChestSize + 20) / 2;
        return card.gameObject.AddComponent<ContestStage>(it =>
        {
            it.chest = Kit.Sprite(card, chests[0], (ChestSize - width) / 2 + 18, 0, ChestSize);
            it.chestArea = Kit.HintArea(card, (ChestSize - width) / 2 + 18, 0, ChestSize, ChestSize);
            var lines = Kit.Column(card, gap: 6).At(middle, 0);
            it.toReward = Kit.Text(lines, "", TextLook.PaperTitle, 26);
            var way = Kit.Column(lines, gap: 6);
            it.toRewardOpacity = Kit.Node(way);
            it.points = Kit.Progress(way, "gold", 260);
            it.mainToReward = Kit.Text(way, "", TextLook.Paper, 20, wrapWidth: width - ChestSize - 40);
            var open = Kit.Group(lines, "open");
            it.rewardButtonOpacity = Kit.Node(open);
            it.rewardButton = Kit.Button(open, "OnlineArenaPopup.Collect", ButtonLook.Go);
            it.endTimer = Kit.Countdown(lines, TextLook.Paper, 20, endKey);
        });
    }

    protected override void WhenStarted() => chestArea.Explain(() => contents is null ? null : new Hint(toReward.text ?? "", contents));

    /// <param name="slots">The number of slots in the stage's chest.</param>
    /// <param name="rewardKey">The text with the points and the name of the chest.</param>
    /// <param name="contents">What such chests contain.</param>
    public void Show(int stage, int points, int needed, int slots, string rewardKey, string title, string contents, Action open)
    {
        this.contents = contents;
        var isReached = points >= needed;
        (rewardButtonOpacity.opacity, toRewardOpacity.opacity) = isReached ? (1, 0) : (0, 1);
        rewardButton.Tap = isReached ? _ => open() : null;
        ShowChest(slots);
        toReward.text = Localization.GetMessageFormat("OnlineArenaPopup.Stage", stage);
        this.points.Set(points, needed);
        mainToReward.text = Localization.GetMessageFormat(rewardKey, points, needed, title);
    }

    /// <summary>All chests have been taken.</summary>
    public void ShowComplete(string title, int points)
    {
        rewardButtonOpacity.opacity = 0;
        toRewardOpacity.opacity = 1;
        rewardButton.Tap = null;
        contents = null;
        ShowChest(chests.Length);
        toReward.text = title;
        this.points.share = 1;
        this.points.text = Tables.FormatAmount(points);
        mainToReward.text = "";
    }

    /// <summary>The sprite of a chest with so many slots.</summary>
    public static string FindChest(int slots) => chests[Math.Clamp(slots, 1, chests.Length) - 1];

    private void ShowChest(int slots)
    {
        chest.Play(FindChest(slots));
        chest.Fit(ChestSize);
    }
}
