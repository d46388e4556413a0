namespace Hexbanner;

// The current effects on the stack, in rows below the card.
public partial class UnitInfoFullPopup
{
    private const int EffectsInRow = 5;
    private const int MaxEffects = 2 * EffectsInRow;
    private static readonly Vector2 effectsSpacing = new(191, 50);

    /// <summary>What the card moves up by to make room for the second row.</summary>
    private const float RoomForSecondRow = 31;

    /// <summary>Everything in the popup.</summary>
    public Transform _card;
    public Transform _effectsContainer;
    public UnitInfoFullPopupEffect _effectsPrototype;

    /// <summary>Shows the newest effects, newest first.</summary>
    private void ConfigureEffects(CreatureStack stack)
    {
        var shown = stack.effects.Where(effect => effect.hasDescription).Reverse().Take(MaxEffects).ToList();
        for (var i = 0; i < shown.Count; i++)
        {
            var inRow = Math.Min(EffectsInRow, shown.Count - i / EffectsInRow * EffectsInRow);
            AddEffect(shown[i], new Vector2(i % EffectsInRow - (inRow - 1) / 2f, -(i / EffectsInRow)) * effectsSpacing);
        }
        if (shown.Count > EffectsInRow)
            _card.localPosition += new Vector3(0, RoomForSecondRow, 0);
    }

    private void AddEffect(CreatureStackEffect effect, Vector2 place)
    {
        if (effect.GetDescription() is not { } description)
            return;
        var cell = Place(_effectsPrototype, _effectsContainer, place.X, place.Y);
        cell.opacityController.opacityController = opacityController;
        cell.Show(description, effect.FindRemainingTurns());
        cell.button.Tap = _ => OnButtonEffect(cell);
        Explain(cell.button, () => new Hint("", cell.message));
    }

    private void OnButtonEffect(UnitInfoFullPopupEffect effect)
    {
        if (isReady && effect.message != "")
            ShowTooltip(effect.transform.position + new Vector3(0, 20, -2), effect.message);
    }
}

/// <summary>An effect on the stack: its icon with the remaining turns, its name, and a tooltip.</summary>
public sealed class UnitInfoFullPopupEffect : Component
{
    private const float IconSize = 40;

    public QvButtonBase button;
    public QvSprite icon;
    public QvTextMesh label;
    public QvTextMesh turns;
    public QvOpacityController opacityController;

    public string message { get; private set; } = "";

    /// <param name="remaining">0 when the effect ends before the stack's next turn.</param>
    public void Show(CreatureStackEffectDescription description, int remaining)
    {
        icon.ShowFitted(description.iconBundle, description.iconSprite, IconSize);
        label.text = description.title;
        turns.text = remaining > 0 ? remaining.ToString() : "";
        message = $"{description.title}. {description.text}";
        if (remaining > 0)
            message += " " + Localization.GetMessageFormat("UnitInfoFullPopup.TurnsLeft", TextValues.Turns(remaining));
    }
}
