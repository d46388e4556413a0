/*
 * Presents the outcome of an enchantment that is already decided. MakeEnchantResultPopup sets the
 * item and the outcome, from which OnConfigure fills the texts, pictures, stars and celebration
 * and requests a sound; OnOpen plays that sound and OnDestroyed releases it. The level is read
 * from the player during configuration, so a success has to be applied to the item before the
 * popup is made. ItemEnchantPopup finds this popup by its type and waits for it before it reopens.
 */
namespace Hexbanner;

/// <summary>Shows the success or failure of an enchantment.</summary>
public sealed class EnchantResultPopup : Popup
{
    private const int TextWrap = 34;

    public Celebration celebration;
    public QvTextMesh title;
    public QvTextMesh description;
    public QvSprite picture;

    /// <summary>Success or failure mark at the corner of the item.</summary>
    public QvSprite sign;

    public LevelStars stars;
    public QvSpriteButton okButton;

    // Set by who opens the popup.
    public Item? item;
    /// <summary>
    /// Has to be set together with the item before OnConfigure, which picks texts, sign,
    /// celebration and sound by it.
    /// </summary>
    public bool isSuccess;

    private QvSound? _sound;

    [Template("Popups/EnchantResultPopup")]
    private static EnchantResultPopup Template() => Kit.Popup<EnchantResultPopup>((it, at) =>
    {
        const float Stage = 230;
        it.celebration = Kit.Celebration(at, 1400);
        var window = Kit.Window(at, "", WindowStyle.Forge, 560, hasClose: false);
        it.backgroundSprite = window.back;
        it.title = window.title;
        var stage = Kit.Cell(window.content, Stage, Stage);
        Kit.Stretched(stage, "stage_gold", 0, 0, Stage, Stage);
        it.picture = Kit.Sprite(stage, "", 0, 8);
        // The picture given here is the mark of success; OnConfigure replaces it only after a
        // failure. With a stage of 230 it sits 95 to the right of and above the centre.
        it.sign = Kit.Sprite(stage, "galka", Stage / 2 - 20, Stage / 2 - 20);
        it.stars = LevelStars.Add(stage).At(0, 24 - Stage / 2);
        it.description = Kit.Text(window.content, "", TextLook.Paper, 26);
        it.okButton = Kit.Button(window.actions, "Common.Ok", ButtonLook.Main);
        it.okButton.TriggerOnCancel = true;
        it.openSound = "";
    });

    [Example("enchant-success")]
    private static void ShowSuccess() => Show(true);

    [Example("enchant-failure")]
    private static void ShowFailure() => Show(false);

    private static void Show(bool isSuccess)
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        var bow = Item.Find("WeaponBow")!;
        Player.current.AddItem(bow, ItemSource.Craft)!._level = 3;
        CommonUI.current.MakeEnchantResultPopup(bow, isSuccess);
    }

    protected override void OnConfigure()
    {
        const float IconSize = 150;
        // Set before the check for an item, so that the button closes the popup even when there is
        // nothing to show.
        okButton.Tap = CloseHandler;
        if (item == null)
            return;
        // Null if the player doesn't have the item; the stars then show level 0.
        var owned = Player.current.GetItem(item);
        title.text = Localization.GetMessage(isSuccess ? "EnchantItemOperation.Success" : "EnchantItemOperation.Fail");
        description.text = QvText.WrapEvenly(Localization.GetMessageFormat(
            isSuccess ? "EnchantItemOperation.Enchant" : "EnchantItemOperation.FailEnchant", item.GetTitle(owned, -1)), TextWrap);
        picture.ShowFitted(item.iconBundle, item.GetIconSprite(owned, -1), IconSize);
        if (!isSuccess)
            sign.ShowFitted(QvSpriteBundle.Load("Spells"), "spell_darkness_blackspot", 60);
        stars.Show(owned?.level ?? 0, item.upgradeLevels);
        if (isSuccess)
            celebration.Begin(item.GetFrameRarity(null));
        else
            celebration.BeginDefeat();
        // Kept in a field because the same handle is needed again to play and to release the
        // sound.
        _sound = QvSoundManager.current.RequestSound(isSuccess ? "ui_upgrade" : "ui_error");
    }

    protected override void OnOpen() => QvSoundManager.current.PlaySound(_sound);

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        QvSoundManager.current.ReleaseSound(_sound);
    }
}

public sealed partial class CommonUI
{
    public EnchantResultPopup MakeEnchantResultPopup(Item item, bool isSuccess) =>
        Make<EnchantResultPopup>(it => (it.item, it.isSuccess) = (item, isSuccess));
}
