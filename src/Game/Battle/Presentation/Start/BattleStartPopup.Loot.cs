/*
 * Lays out icons of the resources that a battle can drop, in one or two rows growing leftwards
 * from the right edge, and shrinks them to the room beside the label. ConfigureLoot goes through
 * the list backwards, so the icons read in list order from left to right. AddLootIcon places one
 * icon and moves the shared `right` edge for the next.
 */
namespace Hexbanner;

public partial class BattleStartPopup
{
    private const float LootScale = 0.75f, SmallLootScale = 0.6f;
    private const float LootRowHeight = 54;
    /// <summary>
    /// Nine resources still fit in one row; ten are split into two rows of five.
    /// </summary>
    private const int MaxInRow = 9;

    public QvTextMesh lootLabel;
    public GameObject? lootPanel;
    public QvSpriteBundle lootIconsBundle;
    public QvSprite lootGround;

    /// <summary>Shown when the battle has no resources as a reward.</summary>
    public QvSprite lootDesign;

    public Transform lootIcons;
    public float lootIconsSpacing;

    /// <summary>The possible resources, aligned to the right.</summary>
    private void ConfigureLoot()
    {
        var resources = new List<string>();
        battleConfig.GetPossibleItemResources(resources);
        (lootLabel.opacity, lootDesign.opacity) = resources.Count > 0 ? (1, 0) : (0, 1);
        if (resources.Count == 0)
        {
            var height = Kit.SizeOf(lootGround).Y;
            Kit.Stretch(lootGround, 2 * height, height);
            Explain(Kit.HintArea(lootGround.transform, 0, 0, 2 * height, height), static () => new Hint(
                Localization.GetMessage("BattleStartPopup.Loot"), Localization.GetMessage("BattleStartPopup.NoLootHint")));
        }
        // Battles on the islands can drop nearly every resource: these are shown smaller, in two rows.
        var (inFirstRow, scale) = resources.Count > MaxInRow ? ((resources.Count + 1) / 2, SmallLootScale) : (resources.Count, 1);
        // With two rows the lower one, at -27, is filled first, because the loop starts at the end
        // of the list.
        var y = inFirstRow < resources.Count ? -LootRowHeight / 2 : 0;
        var (right, width) = (0f, 1f);
        for (var i = resources.Count - 1; i >= 0; i--)
        {
            // Changes to the upper row. With 11 resources inFirstRow is 6: indices 10 to 6 go
            // below, then index 5 starts again at the right edge, at +27. In a single row y is 0,
            // so nothing changes.
            if (i == inFirstRow - 1 && y < 0)
                (right, y) = (0, -y);
            if (Tables.FindItemResourceIndex(resources[i]) is >= 0 and var index)
                AddLootIcon(Tables.ItemResources[index], ref right, y);
            // `right` only gets more negative within a row, so this keeps the length of the longer
            // row. The initial 1 prevents a division by zero below when no icon was added.
            width = Math.Max(width, -right);
        }
        var endOfLabel = lootLabel.transform.localPosition.X + lootLabel.requiredTextMesh.width;
        var room = lootIcons.localPosition.X - endOfLabel - 2 * lootIconsSpacing;
        // Icons are only ever shrunk to fit: with a room of 300 and a width of 400, a single row
        // gets 0.75, while a short row keeps its scale of 1.
        lootIcons.localScale = new Vector3(Math.Min(scale, room / width));
    }

    private void AddLootIcon(Tables.ItemResourceInfo resource, ref float right, float y)
    {
        var made = new GameObject(resource.Id, lootIcons) { layer = gameObject.layer };
        var icon = made.AddComponent<QvSprite>(it =>
        {
            it.spriteBundle = lootIconsBundle;
            it.startSprite = resource.Icon;
            it.startScale = new Vector2(LootScale);
            it.opacityController = opacityController;
        });
        // The area depends on the sprite and scale set above, so it can't be read earlier.
        var area = icon.GetSpriteArea();
        // Puts the right edge of the sprite at `right`, in whole units. For an area from -20 to 20
        // and a `right` of 0, x is -20 and the next icon ends at -40 minus the spacing.
        var x = MathF.Round(right - area.xMax);
        made.transform.localPosition = new Vector3(x, y, 0);
        right = x + area.xMin - lootIconsSpacing;
        Explain(
            Kit.HintArea(made.transform, area.center.X, area.center.Y, area.width, area.height),
            () => new Hint(resource.GetTitle(), Localization.GetMessage("BattleStartPopup.LootHint")));
    }
}
