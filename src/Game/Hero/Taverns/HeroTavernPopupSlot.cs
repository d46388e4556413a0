/*
 * Builds one hero's panel in the tavern and keeps it in step with the player's data. Add creates
 * the controls once, stacking a lock, a tap area and a button at the same spot. Refresh then reads
 * the player's record for the faction and chooses what that spot offers: a locked hint, a skin
 * change, selection of the hero, or purchase for diamonds. ShowAction and ShowPrice dress the one
 * button for the chosen case, so its caption, sprite and tap handler change together.
 */
namespace Hexbanner;

/// <summary>A hero in the tavern, with a button to buy him, select him or change his skin.</summary>
public sealed class HeroTavernPopupSlot : Component
{
    public const float Width = 196;
    private const float Height = 420;

    /// <summary>Offsets that center the figures in their frames, by skin, in units.</summary>
    private static readonly Dictionary<string, Vector2> offsets = new()
    {
        ["KnightsCommon"] = new(-2, 0),
        ["UndeadCommon"] = new(9, 0),
        ["PiratesCommon"] = new(-14, 0),
        ["NorthernCommon"] = new(-1, 0),
        ["AcademyPyromancer"] = new(2, 0),
        ["RoguesGentleman"] = new(2, 0),
        ["DemonsCommon"] = new(0, 3),
        ["DemonsWhite"] = new(6, 5),
        ["DwarfKing"] = new(0, 7),
        ["DwarfWorker"] = new(0, 7),
        ["DwarfCommon"] = new(0, 5),
    };

    public QvOpacityController opacityController;
    public QvTextMesh title;
    public ClipController image;

    /// <summary>Applies the offset of the skin.</summary>
    public Transform scalerTransform;

    public QvSpriteButton help;
    public TextButton recruitButton;
    public QvOpacityController recruitNode;
    public QvSprite recruitSprite;
    public QvButtonBase lockArea;

    /// <summary>Price in diamonds, shown until the hero is bought.</summary>
    public CostGroup cost;
    public QvOpacityController costNode;

    public HeroTavernPopup popup;
    public CreatureFaction faction;

    /// <summary>
    /// Read anew on each access, so no stale player is kept between refreshes.
    /// </summary>
    private static Player player => Player.current;

    public static HeroTavernPopupSlot Add(Transform parent, HeroTavernPopup popup, CreatureFaction faction)
    {
        var at = Kit.Group(parent, "slot");
        var node = Kit.Node(at);
        return at.gameObject.AddComponent<HeroTavernPopupSlot>(it =>
        {
            it.opacityController = node;
            it.popup = popup;
            it.faction = faction;
            Kit.Sheet(at, 0, 0, Width, Height);
            it.title = Kit.Label(at, "", 0, Height / 2 - 28, TextLook.PaperTitle, 25);
            FitText.Add(it.title, Width - 24);
            Kit.Stretched(at, "stage_violet", 0, 18, Width - 24, 270);
            // The clip sits in its own group, so Refresh can shift the figure by its skin offset
            // without losing the clip's base position of (-4, -98).
            it.scalerTransform = Kit.Group(at, "portrait");
            it.image = Kit.Clip(it.scalerTransform, -4, -98, 0.92f);
            it.help = Kit.PictureButton(at, "button_hint", Width / 2 - 36, 126, 50);
            // The lock, the tap area and the recruit button share the center (0, -160). Refresh
            // must leave just one of the two sets in use, or they would overlap.
            it.recruitSprite = Kit.Sprite(at, "lock", 0, -160, 56);
            it.lockArea = Kit.TapArea(at, 0, -160, Width - 24, 62);
            it.recruitNode = Kit.Node(Kit.Group(at, "recruit", 0, -160));
            it.recruitButton = Kit.Button(it.recruitNode.transform, "", 0, 0, Width - 24, 62);
            var price = Kit.Group(it.recruitButton.content, "price");
            it.costNode = Kit.Node(price);
            it.cost = Kit.Cost(price, 0, 0, TextLook.Button, 26);
        });
    }

    public void Refresh()
    {
        // Null means that the player has no record of this faction yet, which is treated as
        // locked. The default skin id is then built from the faction, such as "KnightsCommon".
        var owned = player.GetFaction(faction);
        var skin = owned is null ? faction + "Common" : owned.currentSkinId;
        title.text = Tables.GetFaction(faction).GetHeroName();
        // Without a matching skin or idle animation, null is passed instead of a clip.
        Kit.PlayClip(image, Skin.Find(Skin.BattleKey, skin)?.idleAnimation is { } idle
            ? new ClipAssetInfo(idle.name, idle, ClipLoopMode.Loop)
            : null);
        // A skin missing from the table gets a zero offset. The fallback for null is needed
        // because a dictionary lookup with a null key throws.
        scalerTransform.localPosition = new Vector3(offsets.GetValueOrDefault(skin ?? ""), 0);
        help.Tap = _ => Popup.Spawn(Popup.Prototype<FactionInfoPopup>()).faction = faction;
        help.Explain(() => new Hint(Tables.GetFaction(faction).GetHeroName(), Localization.GetMessage($"Tables.{faction}Effect")));
        recruitSprite.opacity = owned is null ? 1 : 0;
        recruitButton.IsEnabled = recruitButton.ShouldReceiveInput = owned is not null;
        recruitNode.opacity = owned is null ? 0 : 1;
        // Hidden first in every case; ShowPrice turns it on again. Otherwise a price from an
        // earlier refresh would stay over the new caption.
        costNode.opacity = 0;
        lockArea.gameObject.SetActive(owned is null);
        if (owned is null)
        {
            popup.Explain(lockArea, () => new Hint(
                Tables.GetFaction(faction).GetHeroName(),
                Localization.GetMessageFormat("HeroTavernPopupSlot.Locked", Tables.GetFaction(faction).MinLevel)));
            return;
        }
        // The current hero is tested first, so he gets the skin button whatever his isBought says.
        // Only a hero who is neither current nor bought shows a price.
        if (owned == player.currentFaction)
            ShowAction("HeroTavernPopupSlot.ChangeSkin", ButtonLook.Info, OpenSkins);
        else if (owned.isBought)
            ShowAction("HeroTavernPopupSlot.Pick", ButtonLook.Main, Pick);
        else
            ShowPrice(owned);
    }

    private void ShowAction(string key, ButtonLook look, Action onTap)
    {
        recruitButton.text = key == "" ? "" : Localization.GetMessage(key);
        // The sprite name ends in the number of the enum value, so a look with value 2 uses
        // "button2". Renumbering ButtonLook would change the sprites.
        recruitButton.ChangeSprite("button" + (int)look);
        recruitButton.Tap = _ => onTap();
    }

    private void ShowPrice(PlayerFactionData owned)
    {
        ShowAction("", ButtonLook.Go, () => owned.BuyHero(OpenSkins));
        // This amount is only for display: BuyHero gets no price from here, just OpenSkins as its
        // callback.
        cost.Set(new GameCost(GameCurrency.Diamonds, Tables.GetFaction(faction).diamondCost));
        costNode.opacity = 1;
    }

    private void OpenSkins()
    {
        var skins = Popup.Spawn(Popup.Prototype<ShopSkinPopup>());
        skins.faction = faction;
        skins.tavernPopup = popup;
    }

    /// <summary>Selects the hero. The scene is loaded again, because parts of it depend on the faction.</summary>
    private void Pick()
    {
        // The faction changes before the save, so that the saved state includes it, and the reload
        // comes last.
        player.ChangeFaction(faction);
        player.Save(false);
        Loader.LoadLevel(Scenes.current);
    }
}
