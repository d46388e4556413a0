namespace Hexbanner;

/// <summary>Shows one special action of the acting stack: its picture, what is left of it, and when it is ready again.</summary>
public sealed partial class ActionButton : QvSpriteButton
{
    public QvSprite icon;

    /// <summary>What it shows first is the normal frame.</summary>
    public QvSprite frame;

    /// <summary>Everything inside the frame.</summary>
    public QvOpacityController innerContent;

    public QvSprite panel;
    public QvTextMesh counterText;

    // Names of sprites.
    public string frameSelectedSprite = "";
    public string frameLockedSprite = "";

    /// <summary>How the button looks without an action of the own side.</summary>
    public string disabledSprite = "";

    /// <summary>There is room for it only while the creature has so many actions.</summary>
    public QvOpacityController? spareNode;

    private bool _available;

    /// <summary>Null shows an empty place.</summary>
    public CreatureAction? action { get; set; }

    /// <summary>The player is choosing a target for it.</summary>
    public bool isSelected { get; set; }

    public bool isDisabled { get; set; }

    /// <summary>Tapped in this frame, while it could be chosen and wasn't.</summary>
    public bool fireSelect => fireAction && _available && !isSelected;

    /// <summary>Tapped in this frame, while it was chosen.</summary>
    public bool fireUnselect => fireAction && isSelected;

    /// <summary>Draws the button anew. A change of the cooldown is animated: then <paramref name="wait"/> ends with it.</summary>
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

    /// <summary>Creatures that are sprites have the pictures of their actions beside their own.</summary>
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
