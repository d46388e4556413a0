namespace Hexbanner;

public partial class BattleStartPopup
{
    private const float LootScale = 0.75f;

    public QvTextMesh lootLabel;
    public GameObject? lootPanel;
    public QvSpriteBundle lootIconsBundle;
    public QvSprite lootGround;

    /// <summary>Shown when the battle has no resources as a reward.</summary>
    public QvSprite lootDesign;

    public Transform lootIcons;
    public float lootIconsSpacing;

    /// <summary>The possible resources, in a row aligned to the right.</summary>
    private void ConfigureLoot()
    {
        var resources = new List<string>();
        battleConfig.GetPossibleItemResources(resources);
        (lootLabel.opacity, lootDesign.opacity) = resources.Count > 0 ? (1, 0) : (0, 1);
        if (resources.Count == 0)
            Kit.Stretch(lootGround, 2 * Kit.SizeOf(lootGround).Y, Kit.SizeOf(lootGround).Y);
        var right = 0f;
        for (var i = resources.Count - 1; i >= 0; i--)
            if (Tables.FindItemResourceIndex(resources[i]) is >= 0 and var index)
                AddLootIcon(Tables.ItemResources[index], ref right);
    }

    private void AddLootIcon(Tables.ItemResourceInfo resource, ref float right)
    {
        var made = new GameObject(resource.Id, lootIcons) { layer = gameObject.layer };
        var icon = made.AddComponent<QvSprite>(it =>
        {
            it.spriteBundle = lootIconsBundle;
            it.startSprite = resource.Icon;
            it.startScale = new Vector2(LootScale);
            it.opacityController = opacityController;
        });
        var area = icon.GetSpriteArea();
        var x = MathF.Round(right - area.xMax);
        made.transform.localPosition = new Vector3(x, 0, 0);
        right = x + area.xMin - lootIconsSpacing;
    }
}
