namespace Hexbanner;

/// <summary>A card about one object: its name, a text and an image, which is a sprite or the clip of a creature.</summary>
public partial class InfoPopup : Popup
{
    private const int DescriptionWrap = 25;

    /// <summary>Creatures have their pivot at the feet; other sprites in the centre.</summary>
    private const float UnitPivot = -48;

    /// <summary>The area of a spell's cost that shows a tooltip.</summary>
    private const float CostWidth = 72, CostHeight = 40;

    public QvButtonBase _okButton;
    public QvTextMesh _title;
    public QvTextMesh? _comment;
    public QvTextMesh _description;
    public QvSprite _image;
    public ClipController _clip;
    public QvSprite _iconMana;
    public QvTextMesh costManaLabel;

    /// <summary>Null when the window adapts to its content automatically.</summary>
    public MessageWindow? window;

    public string title = "";
    public string comment = "";
    public string description = "";
    public QvSpriteBundle? iconSpriteBundle;
    public string iconSprite = "";

    /// <summary>The clip set of a creature, and the clip to show.</summary>
    public string creatureSwf = "";

    public string assetName = "";
    public bool iconPivotAsUnit;
    public string costMana = "";
    public string iconMana = "";
    public Action<InfoPopup>? onClose;

    public QvSprite image => _image;

    protected override void OnConfigure()
    {
        _title.text = title;
        if (_comment != null && comment != "")
            _comment.text = comment;
        _description.text = QvText.WrapEvenly(description, DescriptionWrap);
        window?.Fit();
        ShowCost();
        ShowPicture();
        _okButton.Tap = CloseHandler;
    }

    protected override void OnClose()
    {
        var report = onClose;
        onClose = null;
        report?.Invoke(this);
    }

    private void ShowCost()
    {
        if (costMana == "")
            return;
        _iconMana.opacity = 1;
        _iconMana.TryPlay(iconMana);
        costManaLabel.text = costMana;
        var isCooldown = iconMana.StartsWith("clock", StringComparison.Ordinal);
        var hint = isCooldown
            ? new Hint(Localization.GetMessage("InfoPopup.Cooldown"), Localization.GetMessage("InfoPopup.CooldownText"))
            : new Hint(Localization.GetMessage("InfoPopup.Mana"), Localization.GetMessage("InfoPopup.ManaText"));
        var icon = _iconMana.transform.localPosition;
        Kit.HintArea(transform, icon.X + CostWidth / 4, icon.Y, CostWidth, CostHeight).Explain(() => hint);
    }

    private void ShowPicture()
    {
        if (iconSpriteBundle != null)
            _image.ChangeBundle(iconSpriteBundle, iconSprite);
        else if (creatureSwf != "")
            Kit.PlayClip(_clip, CreatureSwf.FindClipAsset(creatureSwf, assetName));
        if (iconPivotAsUnit)
            _image.offset = new Vector2(0, UnitPivot);
    }
}
