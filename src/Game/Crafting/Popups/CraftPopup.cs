/*
 * Offers a grid of tiles, one for each entry of a fixed table of recipe types. The template builds
 * the tiles from that table, and OnConfigure later fills them by the same index. A tap closes this
 * popup and opens the recipe list for the chosen type.
 */
namespace Hexbanner;

/// <summary>Lets the player choose a type of recipes.</summary>
public sealed class CraftPopup : Popup
{
    private const int Columns = 4;

    /// <summary>
    /// The order here is the order of the tiles. OnConfigure pairs tile and entry by index, so the
    /// prototype's tiles have to be built from the same table.
    /// </summary>
    private static readonly (CraftingRecipeType type, string bundle, string icon)[] categories =
    [
        (CraftingRecipeType.Weapon, "Items", "weapon_sabre"),
        (CraftingRecipeType.Armor, "Items", "armourIron"),
        (CraftingRecipeType.Belt, "Items", "beltIron"),
        (CraftingRecipeType.Boots, "Items", "bootsIron"),
        (CraftingRecipeType.Amulet, "Items", "AmuletWarriorGold"),
        (CraftingRecipeType.Ring, "Items", "RingGladiator"),
        (CraftingRecipeType.ItemResource, "ItemResources", "res_iron"),
    ];

    public QvSpriteButton closeButton;

    /// <summary>Recipe type of each tile.</summary>
    public CraftingRecipeType[] types;

    public ThingTile[] buttons;

    [Template("Popups/CraftPopup")]
    private static CraftPopup Template() => Kit.Popup<CraftPopup>((it, at) =>
    {
        var window = Kit.Window(at, "CraftPopup.Title", WindowStyle.Forge, 700);
        it.closeButton = window.close;
        var grid = Kit.Grid(window.content, Columns, gap: 22);
        it.types = [.. categories.Select(category => category.type)];
        it.buttons = [.. categories.Select(_ => Kit.Tile(grid, 120))];
    });

    [Example("craft-choice")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        Spawn(Prototype<CraftPopup>());
    }

    /// <summary>The icon of a recipe type.</summary>
    public static (QvSpriteBundle? bundle, string icon) FindIcon(CraftingRecipeType type)
    {
        // For a type that isn't in the table, Find returns the default tuple, so bundle and icon
        // are null here.
        var (_, bundle, icon) = Array.Find(categories, category => category.type == type);
        return (QvSpriteBundle.Load(bundle), icon);
    }

    public CraftItemsPopup OpenCraftingCategory(CraftingRecipeType type)
    {
        Close();
        var list = Spawn(Prototype<CraftItemsPopup>());
        // Assigned only after Spawn has returned, so code that runs inside Spawn doesn't see the
        // type yet.
        list.type = type;
        return list;
    }

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        for (var i = 0; i < buttons.Length; i++)
        {
            var (type, bundle, icon) = categories[i];
            buttons[i].Show(QvSpriteBundle.Load(bundle), icon, 2);
            buttons[i].title = Localization.GetMessage("CraftPopup." + type);
            // The type is declared inside the loop body, so each handler keeps its own one.
            buttons[i].Tap = () => OpenCraftingCategory(type);
        }
    }
}
