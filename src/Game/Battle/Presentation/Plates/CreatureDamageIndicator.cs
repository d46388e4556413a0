namespace Hexbanner;

/// <summary>The predicted damage or healing of a stack, shown while the player chooses a target.</summary>
public sealed partial class CreatureDamageIndicator : Component
{
    private enum State { None, Required, Set }

    /// <param name="chars">The maximum length of the text.</param>
    /// <param name="iconPos">The horizontal position of the icon.</param>
    private sealed record Config(int chars, float iconPos, float fadeScale);

    private static readonly Config[] configs = [new(5, -29, 0.8f), new(7, -38, 1), new(int.MaxValue, -46, 1.25f)];

    public QvTextMesh value;

    /// <summary>The parent of the icon.</summary>
    public GameObject icon;
    public QvSprite iconSprite;

    /// <summary>The background of the number.</summary>
    public QvSprite fade;
    public QvOpacityController opacityController;

    private State _state;
    private bool _visible;
    private bool _active = true;
    private bool _shouldShow;

    public bool isSet => _state == State.Set;
    public bool isRequired => _state != State.None;

    /// <summary>Requests the prediction, which is then calculated.</summary>
    public void MarkAsRequired() => _state = State.Required;

    /// <summary>True when there is something to show.</summary>
    public bool SetDamage(int min, int max, bool professionBonus, bool isHealing)
    {
        _state = State.Set;
        _shouldShow = max >= 1;
        if (_shouldShow)
        {
            ChooseLook(professionBonus, isHealing);
            Write(min, max);
        }
        Refresh();
        return _shouldShow;
    }

    private void ChooseLook(bool professionBonus, bool isHealing)
    {
        value.color = isHealing ? CommonUI.current.positiveColor : professionBonus ? CommonUI.current.negativeColor : Color.black;
        fade.Play(isHealing || professionBonus ? "plashka_uron_big" : "plashka_uron");
        iconSprite.Play(isHealing ? "hels" : professionBonus ? "plashka_uron_skull_big" : "plashka_uron_skull");
    }

    private void Write(int min, int max)
    {
        var text = TextValues.Span(min, max);
        var config = Array.Find(configs, entry => text.Length <= entry.chars)!;
        value.text = text;
        fade.scale = new Vector2(config.fadeScale, 1);
        icon.transform.localPosition = new Vector3(config.iconPos, 0, 0);
    }

    public void Clear()
    {
        _state = State.None;
        _active = true;
        _shouldShow = false;
        Refresh();
    }

    /// <summary>Called when the stack's health bars are shown or hidden.</summary>
    public void Show(bool show)
    {
        _visible = show;
        Refresh();
    }

    /// <summary>Called when the mouse enters or leaves the stack.</summary>
    public void Activate(bool activate)
    {
        _active = activate;
        Refresh();
    }

    private void Refresh() => opacityController.opacity = _shouldShow && _visible && _active ? 1 : 0;
}
