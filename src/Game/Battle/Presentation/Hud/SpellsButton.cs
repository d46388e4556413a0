using System.Collections;

namespace Hexbanner;

/// <summary>The button of the hero's spell book: the side's mana, and whether an ability of the hero is available.</summary>
public class SpellsButton : QvSpriteButton
{
    public QvOpacityController mainOpacityController;
    public TextMesh counterText;

    /// <summary>A small badge: a tick when an ability of the hero can be used, a clock when he has cast a spell in this round.</summary>
    public QvOpacityController waiter;
    public QvSprite waiterSprite;

    // Played by other components when mana is added.
    public AnimationBase? generateRageAnimation;
    public AnimationBase? runeAnimation;

    public QvSprite? frame;
    public SpellsCastNewPopup spellsPopupPrototype;

    /// <summary>Also shown in the help.</summary>
    public QvSprite iconSprite;

    private bool _enabled = true;
    private bool _available = true;

    /// <summary>The player's side.</summary>
    private BattlePlayerBase? _lastPlayerCharge;

    /// <summary>The player is choosing a target for a spell.</summary>
    private bool _selected;

    private int _value;

    public int value
    {
        get => _value;
        set
        {
            if (_value == value)
                return;
            _value = value;
            counterText.text = value.ToString();
        }
    }

    public void Show() => mainOpacityController.opacity = 1;

    public void Hide() => mainOpacityController.opacity = 0;

    public void Enable()
    {
        _enabled = true;
        Refresh();
    }

    public void Disable()
    {
        _enabled = false;
        Refresh();
    }

    public void Select() => SetSelected(true);

    public void Unselect() => SetSelected(false);

    private void SetSelected(bool selected)
    {
        if (_selected == selected)
            return;
        _selected = selected;
        Refresh();
    }

    public virtual void UpdatePlayer(BattlePlayerBase player)
    {
        _available = player.isSpecialButtonAvailable;
        if (player.side == PlayerSide.Player)
            _lastPlayerCharge = player;
        Refresh();
    }

    public virtual void Refresh()
    {
        IsEnabled = _enabled && _available;
        ShowBadge(IsEnabled ? IsCharged() ? "galka_little" : null : _enabled ? "clock_little" : null);
        if (frame != null)
            frame.Play(IsEnabled && _selected ? "frame_big_choose" : "frame_big");
    }

    private bool IsCharged() => _lastPlayerCharge != null
        && Array.Exists(_lastPlayerCharge.GetAvailableSpells(), static spell => spell.isHeroAbility && spell.GetCooldownRounds() == 0);

    private void ShowBadge(string? sprite)
    {
        waiter.opacity = sprite is null ? 0 : 1;
        if (sprite is null)
            return;
        waiterSprite.Play(sprite);
        waiterSprite.offset = sprite == "galka_little" ? new Vector2(-1, 0) : new Vector2(0, 1);
    }

    public virtual void GetHelp(out string prefix, out QvSpriteBundle? bundle, out string sprite)
    {
        prefix = "Popups.Runes";
        bundle = iconSprite.spriteBundle;
        sprite = "magic_button";
    }

    /// <summary>A coroutine that replaces the spell book; null opens the book.</summary>
    public virtual IEnumerator? ProcessSpecialButton(WaitingForPlayerActionState state) => null;
}
