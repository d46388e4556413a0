/*
 * Builds the ability part of the creature popup: a row of icons for special actions and a column
 * of titled rows for passives. ConfigureAbilities and ConfigurePassives clone prototypes through
 * Place and give each button a callback that makes its hint. Tapping an icon spawns an info popup
 * through ShowHint, whereas a fired passive button is looked for by ExplainPassive, which shows a
 * tooltip. An unlocked icon leads back to its action by the button's Index, a passive by its Tag.
 */
namespace Hexbanner;

public partial class UnitInfoShortPopup
{
    private const float InfoDistance = 5;

    public QvSprite _abilityBackground;
    public QvOpacityController _ablilityOpacity;
    public Transform _abilityTransform;
    public UnitInfoAbility _abilityPrototype;

    /// <summary>Distance between ability icons, in units.</summary>
    public int _abilityOffset;

    public string _unlockedAbilityBackground = "";

    public Transform _passivesAnchor;
    public UnitInfoPassive _passiveHelpPrototype;
    public float _passiveSpacing;

    private readonly List<QvButton> _buttons = [];

    /// <summary>
    /// Needs a creature with a Creature component; OnConfigure returns before any use when creature
    /// is null.
    /// </summary>
    private Creature body => creature!.GetComponent<Creature>()!;

    private void ConfigureAbilities(CreatureMetadata creature)
    {
        var actions = body.specialActions ?? [];
        // Advances only for placed icons, while i also counts null entries. For [A, null, B] and
        // an offset of 50, B stands at 50 but keeps index 2.
        var x = 0;
        for (var i = 0; i < actions.Length; i++)
        {
            if (actions[i] is not { } action)
                continue;
            var script = creature.GetComponents<UnlockCreatureSpecialAction>().Find(unlock => unlock.action == action);
            // An unlock component for this action overrules the action's own isLocked flag,
            // whichever way that is set.
            var isLocked = script != null ? script.GetIsLocked() : action.isLocked;
            var cell = Place(_abilityPrototype, _abilityTransform, x, 0);
            cell.transform.localPosition += new Vector3(0, 0, -1);
            AbilityConfigure(cell, isLocked, action, i);
            x += _abilityOffset;
        }
    }

    private void AbilityConfigure(UnitInfoAbility cell, bool locked, CreatureAction action, int index)
    {
        cell.opacityController.opacityController = opacityController;
        _ablilityOpacity.opacity = 1;
        if (locked)
        {
            // This branch returns before the sprites are set, so a locked cell keeps the
            // background and icon of its prototype.
            cell.button.Tap = OnHintLockedTap;
            Explain(cell.button, static () => new Hint(
                Localization.GetMessage("Popups.AbilityLocked.Title"), Localization.GetMessage("Popups.AbilityLocked.Text")));
            return;
        }
        cell.background.startSprite = _unlockedAbilityBackground;
        cell.icon.ChangeBundle(action.iconSpriteBundle, action.iconSprite);
        // Must be the position in specialActions, nulls included, because OnHintUnlockedTap reads
        // the array with it.
        cell.button.Index = index;
        cell.button.Tap = OnHintUnlockedTap;
        Explain(cell.button, () => new Hint(
            Localization.GetMessage($"Actions.{action.className}.Title"), Describe(action)));
    }

    /// <summary>Outside a battle, the numbers are those of a single creature.</summary>
    private string Describe(CreatureAction action)
    {
        var text = action.GetDescription(creature, null);
        return action.owner == null && action.GrowsWithStack(creature!)
            ? $"{text}\n\n{Localization.GetMessage("UnitInfoFullPopup.OfOne")}"
            : text;
    }

    private void OnHintUnlockedTap(QvButtonBase button)
    {
        // The entry can't be null here, since ConfigureAbilities makes no cell for a null action.
        var action = body.specialActions![button.Index]!;
        ShowHint($"Actions.{action.className}.Title", Describe(action),
            action.iconSpriteBundle, action.iconSprite);
    }

    private void OnHintLockedTap(QvButtonBase button) => ShowHint(
        "Popups.AbilityLocked.Title", Localization.GetMessage("Popups.AbilityLocked.Text"),
        _abilityBackground.spriteBundle, _abilityBackground.startSprite);

    /// <summary>
    /// The title is a localization key and is looked up here; the text must arrive already
    /// localized.
    /// </summary>
    private void ShowHint(string title, string text, QvSpriteBundle? bundle, string sprite)
    {
        var popup = Spawn(_infoPopupPrototype);
        popup.transform.position = transform.position - new Vector3(0, 0, InfoDistance);
        popup.title = Localization.GetMessage(title);
        popup.description = text;
        popup.iconSpriteBundle = bundle;
        popup.iconSprite = sprite;
    }

    /// <summary>Lists the passive abilities. One or two are centered vertically.</summary>
    private void ConfigurePassives(CreatureMetadata creature)
    {
        var count = creature.passives.Count;
        // Up to three rows share the middle line at -_passiveSpacing. With a spacing of 40, one
        // row stands at -40, two at -20 and -60, three at 0, -40 and -80. Longer lists start at 0
        // and grow downwards.
        var y = count switch { 1 => -_passiveSpacing, 2 => -_passiveSpacing / 2, _ => 0 };
        foreach (var passive in creature.passives)
        {
            var row = Place(_passiveHelpPrototype, _passivesAnchor, 0, y);
            row.label.text = passive.GetTitle();
            row.opacityController.opacityController = opacityController;
            // ExplainPassive finds the passive again by this id, so ids must differ within one
            // creature.
            row.button.Tag = passive.id;
            _buttons.Add(row.button);
            Explain(row.button, () => new Hint(passive.GetTitle(), passive.GetDescription(creature)));
            y -= _passiveSpacing;
        }
    }

    /// <summary>
    /// Returns true only if a passive's button has fired and its tooltip was shown, which is the
    /// answer CheckTooltipsFire passes on.
    /// </summary>
    private bool ExplainPassive()
    {
        if (_buttons.Find(button => button.fireAction) is not { } fired)
            return false;
        var passive = creature!.passives.Find(one => one.id == fired.Tag);
        ShowTooltip(fired.transform.position + new Vector3(0, 60, -2), passive.GetDescription(creature));
        return true;
    }
}

/// <summary>Icon of a special ability.</summary>
public sealed class UnitInfoAbility : Component
{
    public QvOpacityController opacityController;
    public QvSprite background;
    public QvSprite icon;
    public QvButton button;
}

/// <summary>Name of a passive ability, with a tooltip.</summary>
public sealed class UnitInfoPassive : Component
{
    public QvOpacityController opacityController;
    public QvTextMesh label;
    public QvButton button;
}
