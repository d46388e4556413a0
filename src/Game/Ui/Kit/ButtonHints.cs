namespace Hexbanner;

/// <summary>Tells what a button is for while the mouse rests on it, also when it can't be used just now.</summary>
public sealed class ButtonHints : Component
{
    /// <summary>Who only passes by, or knows his way, isn't bothered.</summary>
    private const float RestSeconds = 0.3f;

    private const float Width = 380;
    private const float Gap = 10;

    public HintCard card;

    private readonly List<(QvButtonBase button, Func<Hint?> explain)> _buttons = [];
    private int _pointed = -1;
    private float _wait;

    public static ButtonHints Add(Transform parent)
    {
        var card = HintCard.Add(parent, Width, z: -3);
        return card.gameObject.AddComponent<ButtonHints>(it => it.card = card);
    }

    /// <param name="explain">Asked when the words are needed; null says nothing.</param>
    public void Explain(QvButtonBase button, Func<Hint?> explain) => _buttons.Add((button, explain));

    /// <summary>What the buttons do has changed below the mouse: the card goes, and comes back with new words.</summary>
    public void Renew() => (card.hint, _wait) = (null, RestSeconds);

    protected override void EachFrame()
    {
        var pointed = _buttons.FindIndex(static entry => IsPointedAt(entry.button));
        if (pointed != _pointed)
        {
            // From one button to the next, the card comes along at once.
            _wait = card.hint is null ? RestSeconds : 0;
            _pointed = pointed;
        }
        if (pointed < 0)
            card.hint = null;
        else if ((_wait -= Time.Step) <= 0)
        {
            _wait = float.PositiveInfinity;
            card.hint = _buttons[pointed].explain();
            PlaceBeside(_buttons[pointed].button);
        }
    }

    private static bool IsPointedAt(QvButtonBase button) =>
        button != null && button.TouchLayer.Hover is { } mouse && button.CheckPosition(mouse.Position);

    /// <summary>Above the button where there is room, else below it.</summary>
    private void PlaceBeside(QvButtonBase button)
    {
        if (QvGraphicsCore.FindCameraFor(gameObject) is not { } camera)
            return;
        var (view, area) = (camera.view, button.transform.AreaInWorld(button.TouchArea).Upright());
        var room = Math.Max(0, (view.width - card.size.X) / 2 - Gap);
        var above = area.yMax + Gap + card.size.Y;
        transform.position = new Vector3(
            Math.Clamp(area.center.X, view.center.X - room, view.center.X + room),
            above + Gap <= view.yMax ? above : area.yMin - Gap,
            transform.position.Z);
    }
}
