/*
 * Shows one spell of the book and decides what a tap on it does. OnConfigure starts from a
 * disabled slot and enables it just for a spell that the side has available in this battle.
 * FindObstacle supplies the reason for the tint and the tooltip, while OnTap checks cooldown and
 * mana again, because both may have changed since.
 */
namespace Hexbanner;

/// <summary>A spell in the battle's spell book, with its current cost or remaining cooldown.</summary>
public sealed class SpellsCastNewSlot : SpellsSlotBase
{
    private static readonly Color outOfReach = Color.Hex("#8A8496");

    public QvSprite starSprite;
    public QvTextMesh starLabel;
    public QvTextMesh title;
    public QvTextMesh costLabel;

    /// <summary>Shown when the spell costs no mana.</summary>
    public QvTextMesh chargedLabel;

    public QvSprite manaIconSprite;
    public QvOpacityController manaOpacity;

    /// <summary>
    /// The cast ties this slot to the battle's book; in another popup it would throw.
    /// </summary>
    private SpellsCastNewPopup book => (SpellsCastNewPopup)popup!;

    protected override void OnConfigure()
    {
        // Early returns below leave the slot in this state, without a tap handler from an earlier
        // configuration.
        button.IsEnabled = false;
        button.ShouldReceiveInput = false;
        button.Tap = null;
        if (spell == null || playerSpell is not { } data)
            return;
        // Replaces the spell with the side's own instance of the same class, which the cost and
        // cooldown below are read from. Without a match the slot stays disabled.
        spell = Array.Find(book.player.GetAvailableSpells(), own => own.className == data.name);
        if (spell == null)
            return;
        button.IsEnabled = true;
        button.Tap = _ => OnTap();
        opacityController.opacity = 1;
        icon.ChangeBundle(spell.iconSpriteBundle, spell.iconSprite);
        icon.color = FindObstacle(spell) is null ? Color.white : outOfReach;
        title.text = spell.title;
        ShowCost(spell);
        starSprite.opacity = 1;
        ShowLevel(starSprite, starLabel, data.level + 1);
        // Compared with the maximum, not the current mana, because missing mana can be bought.
        // With 4 of 10 mana, a spell for 8 takes taps and OnTap offers the missing 4; one for 12
        // takes none.
        var isAffordable = book.maxRunes >= spell.runeCost;
        button.ShouldReceiveInput = isAffordable;
        button.keepPressed = !isAffordable;
    }

    /// <summary>The tooltip, also for spells that the hero hasn't learned yet.</summary>
    protected override Hint? Explain() => spell == null || BattleScene.current is { isTeaching: true }
        ? null
        : playerSpell is null ? base.Explain()?.With(Localization.GetMessage("BattleHints.Cannot.Unlearned"))
        : base.Explain()?.With(DescribeRise(spell)).With(FindObstacle(spell));

    private static string? DescribeRise(Spell spell) =>
        spell.overheat > 0 ? Localization.GetMessageFormat("SpellsCastNewSlot.Rise", spell.overheat) : null;

    /// <summary>
    /// Null when the spell can be cast. The cooldown comes first, since more mana wouldn't help
    /// while it lasts.
    /// </summary>
    private string? FindObstacle(Spell spell) =>
        spell.GetCooldownRounds() is > 0 and var rounds ? Localization.GetMessageFormat("BattleHints.Cannot.Rounds", rounds)
        : book.currentRunes < spell.runeCost ? Localization.GetMessage("BattleHints.Cannot.Mana")
        : null;

    private void ShowCost(Spell spell)
    {
        var colours = CommonUI.current;
        var rounds = spell.GetCooldownRounds();
        // A spell without cost still shows the clock during its cooldown; "free" appears once no
        // rounds are left.
        var isFree = rounds == 0 && spell.runeCost == 0;
        (manaOpacity.opacity, chargedLabel.opacity) = isFree ? (0, 1) : (1, 0);
        if (isFree)
            return;
        manaIconSprite.Play(rounds > 0 ? "clock_buttons" : "mana_buttons");
        manaIconSprite.offset = rounds > 0 ? new Vector2(-2, -4) : Vector2.Zero;
        costLabel.text = (rounds > 0 ? rounds : spell.runeCost).ToString();
        // Orange marks a cost raised by earlier casts. During a cooldown the number means rounds,
        // so it stays white.
        var hasRisen = rounds == 0 && spell.timesCasted > 0 && spell.overheat > 0;
        costLabel.color = hasRisen ? colours.orangeColor : colours.whiteColor;
    }

    private void OnTap()
    {
        if (spell == null)
            return;
        // The cooldown is checked before the mana, so that nobody is offered mana for a spell that
        // still has to wait.
        var rounds = spell.GetCooldownRounds();
        if (rounds != 0)
            AlertPopup.Create(Localization.GetMessageFormat("SpellsCastNewSlot.AvailableFrom",
                Localization.GetMessage(spell.isHeroAbility ? "SpellsCastNewSlot.Ability" : "SpellsCastNewSlot.SpellNew"),
                rounds));
        else if (book.currentRunes < spell.runeCost)
            book.BuyRunes(spell.runeCost - book.currentRunes,
                price => Localization.GetMessageFormat("SpellsCastNewSlot.RefillManaForSpell", price, spell.title));
        else
            book.Select(spell);
    }
}
