namespace Hexbanner;

// Icons of the current effects on the stack.
public partial class UnitInfoFullPopup
{
    private const int MaxEffects = 3;

    public QvTextMesh _effectsTitle;
    public Transform _effectsContainer;
    public float _effectsSpacing;
    public UnitInfoFullPopupEffect _effectsPrototype;

    /// <summary>Shows the newest effects, newest first.</summary>
    private void ConfigureEffects(CreatureStack stack)
    {
        var described = stack.effects.Where(effect => effect.hasDescription).Reverse()
            .Select(effect => effect.GetDescription()).OfType<CreatureStackEffectDescription>().Take(MaxEffects).ToList();
        if (described.Count == 0)
            return;
        _effectsTitle.opacity = 1;
        for (var i = 0; i < described.Count; i++)
            AddEffect(described[i], -_effectsSpacing * (described.Count - 1 - i));
    }

    private void AddEffect(CreatureStackEffectDescription description, float x)
    {
        var effect = Place(_effectsPrototype, _effectsContainer, x, 0);
        effect.opacityController.opacityController = opacityController;
        effect.description = description;
        effect.icon.ChangeBundle(description.iconBundle, description.iconSprite);
        if (description.iconScale != 0)
            effect.icon.startScale *= description.iconScale;
        effect.button.Tap = _ => OnButtonEffect(effect);
    }

    private void OnButtonEffect(UnitInfoFullPopupEffect effect)
    {
        if (isReady && effect.message != "")
            ShowTooltip(effect.transform.position + new Vector3(0, 20, -2), effect.message);
    }
}

/// <summary>Icon of an effect on the stack, with a tooltip.</summary>
public sealed class UnitInfoFullPopupEffect : Component
{
    public QvButtonBase button;
    public QvSprite icon;
    public QvOpacityController opacityController;

    private string? _message;

    public CreatureStackEffectDescription description { get; set; } = new();

    public string message => _message ??= description switch
    {
        { title: "" } => description.text,
        { text: "" } => description.title,
        _ => $"{description.title}. {description.text}",
    };
}
