namespace Hexbanner;

/// <summary>
/// Two rows of premium rewards: those that the premium pass opens at once, and those of later levels, with the time that is left for them.
/// </summary>
public sealed class PremiumRewards : Component
{
    /// <summary>The tiles become smaller when the row would be wider than its window, where their amounts need some room, too.</summary>
    private const float TileSize = 96, Gap = 14, Width = 720;

    /// <summary>In the last days of a season, most of the later rewards can't be reached any more.</summary>
    private const int SecondsOfWarning = 3 * 24 * 3600;

    public QvOpacityController _availableBlock, _potentialBlock;
    public Transform _availableSlots, _potentialSlots;
    public QvTextMesh endLabel;
    public Countdown endTimer;

    public static PremiumRewards Add(Transform parent)
    {
        var column = Kit.Column(parent);
        var (available, availableSlots) = AddBlock(column, "Battlepass.Available");
        var (potential, potentialSlots) = AddBlock(column, "Battlepass.Potential");
        var end = Kit.Row(column, gap: 10);
        var endLabel = Kit.Text(end, "Battlepass.EndsIn", TextLook.Night, 22);
        var endTimer = Kit.Countdown(end, TextLook.Night, 22);
        return column.gameObject.AddComponent<PremiumRewards>(it =>
        {
            it.endLabel = endLabel;
            it.endTimer = endTimer;
            it._availableBlock = available;
            it._availableSlots = availableSlots;
            it._potentialBlock = potential;
            it._potentialSlots = potentialSlots;
        });
    }

    private static (QvOpacityController, Transform) AddBlock(Transform parent, string titleKey)
    {
        var node = Kit.Node(Kit.Column(parent));
        Kit.Text(node.transform, titleKey, TextLook.NightTitle, 26);
        return (node, Kit.Row(node.transform, gap: Gap));
    }

    /// <summary>Fills both rows from lists of [kind, amount]. False when nothing is available: the reply is invalid then.</summary>
    /// <param name="seasonEnd">In seconds of <see cref="Time.real"/>.</param>
    public bool Show(JArray? available, JArray? potential, double seasonEnd)
    {
        endTimer.Follow(() => seasonEnd - Time.real);
        if (seasonEnd - Time.real < SecondsOfWarning)
            endLabel.color = endTimer.label.color = CommonUI.current.negativeLightColor;
        _potentialBlock.opacity = Fill(_potentialSlots, potential) ? 1 : 0;
        return Fill(_availableSlots, available);
    }

    private static bool Fill(Transform row, JArray? rewards)
    {
        PassReward[] known = [.. (rewards ?? []).Select(value => PassReward.Read(value, 2)).OfType<PassReward>().Where(reward => reward.isKnown)];
        foreach (var reward in known)
            reward.ShowOn(Kit.Tile(row, MathF.Min(TileSize, (Width + Gap) / known.Length - Gap)));
        return rewards is { Count: > 0 };
    }

    /// <summary>For examples.</summary>
    internal static (JArray available, JArray potential) Sample() => (
        (JArray)JValue.FromJson("[[1, 4500], [4, 3]]")!,
        (JArray)JValue.FromJson("[[1, 62000], [2, 330], [3, 17], [4, 18], [5, 3], [6, 2], [7, 1], [8, 1], [9, 14]]")!);
}
