namespace Hexbanner;

/// <summary>Announces a reward, with a sprite or a clip.</summary>
public partial class RewardPopup : Popup
{
    private const int TextWrap = 38;

    /// <summary>The colour of the light behind the window.</summary>
    private const int Rarity = 4;

    private const float PictureSize = 170;

    public Celebration celebration;
    public QvTextMesh title;
    public TextButton okButton;
    public QvTextMesh text;
    public QvSprite image;

    /// <summary>The vertical offset that centres sprites whose pivot isn't at their feet.</summary>
    public float imageCenterOffset;

    public QvTextMesh imageText;
    public QvOpacityController imageTextOpacityController;
    public ClipController clip;

    /// <summary>The figure of a creature that has joined the player.</summary>
    public FigureView figure;

    public QvSprite hintSprite;
    public QvSpriteButton hintButton;
    public MessageWindow window;

    /// <summary>Played when the popup opens.</summary>
    public string sound = "";

    private QvSound? _sound;

    public static RewardPopup Create(string? message, QvSpriteBundle? spriteBundle, string? sprite)
    {
        var popup = Spawn(Prototype<RewardPopup>());
        popup.SetText(message ?? "");
        popup.SetImage(spriteBundle, sprite);
        return popup;
    }

    /// <param name="comment">A text on the image, such as a number of creatures.</param>
    public static RewardPopup Create(CreatureMetadata creature, string? message, string? comment)
    {
        var popup = Create(message, null, null);
        popup.figure.Show(creature);
        popup.figure.Cheer();
        popup.SetImageText(comment);
        popup.SetHint(creature.hint, () => CommonUI.current.MakeUnitInfoPopup(creature));
        return popup;
    }

    public static RewardPopup Create(string? text, Item item, int itemLevel)
    {
        var popup = Create(text, item.iconBundle, item.GetIconSprite(null, itemLevel));
        popup.OffsetImageToCenter();
        popup.SetHint(item, itemLevel);
        return popup;
    }

    public static RewardPopup Create(string? text, ClipAssetInfo clipAsset)
    {
        var popup = Spawn(Prototype<RewardPopup>());
        popup.SetText(text ?? "");
        popup.clip.gameObject.SetActive(true);
        Kit.PlayClip(popup.clip, clipAsset);
        return popup;
    }

    /// <summary>Replaces the title for something that isn't a reward.</summary>
    public RewardPopup Titled(string key)
    {
        title.text = Localization.GetMessage(key);
        return this;
    }

    public void SetText(string text)
    {
        this.text.text = QvText.WrapEvenly(text, TextWrap);
        window.Fit();
    }

    /// <summary>Scales the sprite to fill the frame.</summary>
    public void SetImage(QvSpriteBundle? bundle, string? sprite)
    {
        image.ChangeBundle(bundle, sprite);
        if (!string.IsNullOrEmpty(sprite))
            image.Fit(PictureSize);
    }

    public void OffsetImageToCenter() => image.offset += new Vector2(0, imageCenterOffset);

    public void SetImageText(string? text)
    {
        imageText.text = text ?? "";
        imageTextOpacityController.opacity = string.IsNullOrEmpty(text) ? 0 : 1;
    }

    /// <summary>Shows the info button beside the image, with a tooltip and what a click opens.</summary>
    public void SetHint(Hint hint, Action open)
    {
        hintSprite.opacity = 1;
        hintButton.IsEnabled = true;
        hintButton.Tap = _ => open();
        Explain(hintButton, () => hint);
    }

    /// <summary>Describes an item. If the player has upgraded its kind, that counts, as on its card.</summary>
    protected void SetHint(Item item, int level)
    {
        var owned = Player.current.GetItem(item)?.level ?? 0;
        SetHint(item.GetHint(null, owned > 0 ? owned : level), () => CommonUI.current.MakeItemInfoPopup(null, item, level, true));
    }

    protected override void OnConfigure()
    {
        celebration.Begin(Rarity);
        QvSoundManager.current.ReleaseSound(_sound);
        _sound = QvSoundManager.current.RequestSound(sound);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        okButton.Tap += CloseHandler;
        QvSoundManager.current.PlaySound(_sound);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        QvSoundManager.current.ReleaseSound(_sound);
        _sound = null;
    }
}
