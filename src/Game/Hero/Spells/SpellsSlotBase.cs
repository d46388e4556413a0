/*
 * Holds what the spell slots have in common. Configure stores the spell, its data and its owner,
 * lets the subclass draw them in OnConfigure, and then attaches the help tap and the tooltip. It
 * can be called again for the same slot. Tooltip and info popup take their text from the same
 * description, so they agree.
 */
namespace Hexbanner;

/// <summary>A slot that shows one spell of a hero.</summary>
public abstract class SpellsSlotBase : Component
{
    public QvOpacityController opacityController;
    public QvSprite icon;
    public QvSpriteButton button;

    /// <summary>Opens the spell's description.</summary>
    public QvButtonBase? helpButton;

    protected IPlayerProvider? _playerProvider;

    public Spell? spell { get; protected set; }

    /// <summary>Level and slices of the spell; null when it isn't learned.</summary>
    public IPlayerSpellData? playerSpell { get; private set; }

    public SpellsHeroPopupBase? popup { get; set; }

    public void Configure(Spell? spell, IPlayerSpellData? data, IPlayerProvider? provider)
    {
        this.spell = spell;
        playerSpell = data;
        _playerProvider = provider;
        // Comes after the assignments, because the overrides read these properties.
        OnConfigure();
        if (helpButton != null)
            helpButton.Tap = _ => OnHelpTap();
        foreach (var explained in (QvButtonBase?[])[button, helpButton])
            if (explained != null)
                explained.Explain(Explain);
    }

    protected virtual void OnConfigure() { }

    /// <summary>The tooltip of the slot; null for an empty one.</summary>
    protected virtual Hint? Explain() => spell is { } shown ? new Hint(shown.title, description) : null;

    /// <summary>
    /// CreatureStars.Show has to run first, because its text decides the layout: with a number the
    /// star is larger and moves 10 to the left, without one it is smaller and centered.
    /// </summary>
    protected static void ShowLevel(QvSprite stars, QvTextMesh number, int level)
    {
        CreatureStars.Show(stars, number, level);
        var isNumber = number.text != "";
        stars.scale = new Vector2(isNumber ? 0.6f : 0.5f);
        stars.offset = new Vector2(isNumber ? -10 : 0, 0);
    }

    /// <summary>
    /// A missing spell is described at level 0, and without a provider the player's level counts as
    /// 1. Callers have to check first that there is a spell.
    /// </summary>
    private string description => spell!.GetDescription(playerSpell?.level ?? 0, _playerProvider?.level ?? 1);

    protected void OnHelpTap()
    {
        if (spell == null)
            return;
        var level = playerSpell?.level ?? 0;
        // This local `icon` hides the slot's sprite of the same name. It can be null, which is
        // passed on as an empty text.
        spell.GetCostInfoDisplay(_playerProvider, out var cost, out var icon);
        CommonUI.current.MakeSpellInfoPopup(
            spell.title, description, spell.iconSpriteBundle, spell.iconSprite,
            Localization.GetMessageFormat("Hero.LevelRequired", level + 1), cost, icon ?? "");
    }
}
