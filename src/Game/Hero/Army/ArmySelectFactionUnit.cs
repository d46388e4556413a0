/*
 * Shows one creature as a cell from which it can be added to a squad. Add builds the objects once;
 * Set can then be called again and again with another creature, or null for an empty cell. Set
 * first fills the cell as for an owned creature, and for a missing one ShowWhyMissing then puts a
 * reason over the picture and may replace the tap handlers. The cell changes no squad itself, but
 * reports a tap through selected.
 */
namespace Hexbanner;

/// <summary>A creature of the selected faction in the squad editor: the owned number, or why there is none.</summary>
public sealed class ArmySelectFactionUnit : Component
{
    public const float Width = 126;
    public const float Height = 128;

    private const float TileSize = 80;
    private const float TileX = -20;
    private const float TileY = 14;

    private static readonly Color shadow = Color.Hex("#4A4258");
    private static readonly Color extraColor = new Color32(241, 193, 10);

    /// <summary>Everything that is hidden while the cell is empty.</summary>
    public QvOpacityController uiOpacityController;

    public ThingTile tile;
    public QvSpriteButton helpButton;
    public QvSprite starSprite;
    public QvTextMesh starLabel;
    public QvSprite classIcon;
    public QvSprite amountBack;
    public QvTextMesh amountLabel;

    /// <summary>Why the player doesn't have the creature.</summary>
    public QvTextMesh midLabel;

    public CreatureMetadata? creature { get; private set; }

    /// <summary>
    /// Also called for a missing creature whose level the player has reached, since ShowWhyMissing
    /// leaves the tap in place there. The handler can't take it for granted that the creature is
    /// owned.
    /// </summary>
    public Action<ArmySelectFactionUnit>? selected { get; set; }

    public static ArmySelectFactionUnit Add(Transform parent, float x, float y)
    {
        var at = Kit.Group(parent, "cell", x, y);
        // Lies outside the content group, so it stays visible when Set hides the content of an
        // empty cell.
        Kit.Sprite(at, "slot_empty", TileX, TileY, TileSize).startOpacity = 0.45f;
        var node = Kit.Node(Kit.Group(at, "content"));
        var content = node.transform;
        return at.gameObject.AddComponent<ArmySelectFactionUnit>(it =>
        {
            it.uiOpacityController = node;
            it.tile = Kit.Tile(content, TileSize).At(TileX, TileY);
            it.midLabel = Kit.Label(content, "", TileX, TileY, TextLook.Button, 18, wrapWidth: TileSize - 4);
            FitText.Add(it.midLabel, TileSize - 4);
            it.amountBack = Kit.Stretched(content, "pill", TileX, -24, TileSize, 25);
            it.amountLabel = Kit.Label(content, "", TileX, -24, TextLook.Button, 16);
            (it.starSprite, it.starLabel) = CreatureStars.Add(content, TileX, -49, 78);
            it.helpButton = Kit.PictureButton(content, "button_hint", 42, 32, 44);
            it.classIcon = Kit.Sprite(content, "archer", 42, -8, 34);
        });
    }

    /// <param name="picked">The edited squad. Its creatures are marked and can't be added again.</param>
    public void Set(CreatureMetadata? creature, CreatureMetadata?[] picked)
    {
        this.creature = creature;
        uiOpacityController.opacity = creature != null ? 1 : 0;
        if (creature == null)
            return;
        tile.Show(creature);
        tile.isSelected = picked.Contains(creature);
        // The handler is null for a creature already in the squad, which keeps it from being added
        // twice.
        tile.Tap = tile.isSelected ? null : () => selected?.Invoke(this);
        helpButton.Tap = _ => CommonUI.current.MakeUnitInfoPopup(creature);
        var owned = Player.current.GetAvaliableUnit(creature.className);
        // A missing creature loses its star, class and amount background; its amount label is
        // emptied below instead of hidden.
        foreach (var part in (IQvOpaque[])[starSprite, starLabel, classIcon, amountBack])
            part.opacity = owned is null ? 0 : 1;
        tile.picture.color = owned is null ? shadow : Color.white;
        amountLabel.text = owned?.GetAmountLabel() ?? "";
        // Clears the reason left by the previous creature, as only ShowWhyMissing writes one.
        midLabel.text = "";
        CreatureStars.Show(starSprite, starLabel, creature.level);
        classIcon.Play(CreatureMetadata.ProfessionIcons[(int)creature.profession]);
        // Has to come last, because it overrides the reason text and the handlers set above.
        if (owned is null)
            ShowWhyMissing(creature);
    }

    private void ShowWhyMissing(CreatureMetadata creature)
    {
        var (player, ui) = (Player.current, CommonUI.current);
        // The first case that fits wins: upcoming, special, level reached, level too low. An
        // upcoming creature can't be tapped, and its help button shows the description instead of
        // the unit popup.
        if (player.UpComingCreature(creature.className))
        {
            ShowReason("ArmySelectFactionUnit.Soon", ui.uiLightColor);
            tile.Tap = null;
            helpButton.Tap = _ => AlertPopup.Create(creature.description);
        }
        else if (player.SpecialCreature(creature.className))
        {
            ShowReason("ArmySelectFactionUnit.Extra", extraColor);
            // A tier above 0 opens the lottery for that tier; 0 or less only explains. The
            // callback given to the lottery sets this cell afresh with an empty squad, so
            // ownership is looked up again and the tile comes back unmarked.
            tile.Tap = player.SpecialCreatureTier(creature.className) is > 0 and var tier
                ? () => CreatureLotteryPopup.Open(creature, tier, () => Set(creature, []))
                : () => AlertPopup.Create(Localization.GetMessage("ArmySelectFactionUnit.ExtraDesc"));
        }
        else if (player.level >= creature.minLevel)
            ShowReason("StoreUnitSlot.InChests", ui.uiLightColor);
        else
        {
            // At level 9 a creature with minLevel 12 gets here, and the text is formatted with 12.
            ShowReason("Hero.LevelRequired", ui.uiLightGrayColor, creature.minLevel);
            tile.Tap = null;
        }
    }

    private void ShowReason(string key, Color color, params object[] values)
    {
        midLabel.text = Localization.GetMessageFormat(key, values);
        midLabel.color = color;
    }
}
