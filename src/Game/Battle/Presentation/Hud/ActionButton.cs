namespace Hexbanner;

/// <summary>A special action of the acting stack: its icon, remaining charges and cooldown.</summary>
public sealed partial class ActionButton : QvSpriteButton
{
    public QvSprite icon;

    /// <summary>Its initial sprite is used for the normal state.</summary>
    public QvSprite frame;

    /// <summary>Everything inside the frame.</summary>
    public QvOpacityController innerContent;

    public QvSprite panel;
    public QvTextMesh counterText;

    // Names of sprites.
    public string frameSelectedSprite = "";
    public string frameLockedSprite = "";

    /// <summary>The sprite of the button without an action of the player's side.</summary>
    public string disabledSprite = "";

    /// <summary>Only visible for creatures with enough actions.</summary>
    public QvOpacityController? spareNode;

    private bool _available;

    /// <summary>Null shows an empty slot.</summary>
    public CreatureAction? action { get; set; }

    /// <summary>The player is choosing a target for the action.</summary>
    public bool isSelected { get; set; }

    public bool isDisabled { get; set; }

    /// <summary>Tapped in this frame while it was available and not selected.</summary>
    public bool fireSelect => fireAction && _available && !isSelected;

    /// <summary>Tapped in this frame while it was selected.</summary>
    public bool fireUnselect => fireAction && isSelected;

    /// <summary>
    /// Updates the button. A change of the cooldown is animated; <paramref name="wait"/> then ends with the animation.
    /// </summary>
    public void Refresh(ref object? wait)
    {
        if (spareNode != null)
            spareNode.opacity = action == null ? 0 : 1;
        var isOwn = action != null && action.player != null && action.player == BattleScene.current.userPlayer;
        _available = isOwn && (action!.IsAvailable() || action.HasAvailabilityDescription()) && !isDisabled;
        IsEnabled = _available;
        ShowSilence(isOwn);
        ShowPicture(isOwn);
        var charges = isOwn ? action!.GetChargesLeft() : -1;
        var showCharges = charges == 0 || (charges > 0 && _available);
        (counterText.opacity, panel.opacity) = showCharges ? (1, 1) : (0, 0);
        if (showCharges)
            counterText.text = charges.ToString();
        if (isOwn)
            ShowCooldown(charges, ref wait);
        else
            HideCooldown();
        if (action != null)
            action.shouldNotify = false;
        SetDisabledLook(isOwn ? visual.startSprite : disabledSprite);
    }

    private void ShowPicture(bool isOwn)
    {
        var isLocked = isOwn && action!.isLocked;
        innerContent.opacity = isLocked ? 0 : 1;
        frame.Play(isLocked ? frameLockedSprite : isSelected && _available ? frameSelectedSprite : frame.startSprite);
        if (!isOwn)
            icon.ChangeBundle(null, "");
        else if (!isLocked)
            icon.ChangeBundle(action!.iconSpriteBundle ?? BundleOfCreature(), action.iconSprite);
    }

    /// <summary>Creatures rendered as sprites have the icons of their actions in the same bundle.</summary>
    private QvSpriteBundle? BundleOfCreature() =>
        action!.owner != null && action.owner.creature is CreatureSprite { sprite: { } own } ? own.spriteBundle : null;

    private void SetDisabledLook(string sprite)
    {
        if (sprite == DisabledState)
            return;
        DisabledState = sprite;
        if (state == QvButtonState.Disabled)
            visual.Play(sprite);
    }
}
