namespace Hexbanner;

/// <summary>Shows a tooltip when the mouse was moved to a button and rests there, even if the button is disabled.</summary>
public sealed class ButtonHints : Component
{
    /// <summary>The delay before a tooltip is shown.</summary>
    private const float RestSeconds = 0.3f;

    private const float Width = 380;
    private const float Gap = 10;

    public HintCard card;

    /// <summary>The height at the upper edge of the view that tooltips must leave free, because another camera draws bars over it.</summary>
    public float covered;

    private readonly List<(QvButtonBase button, Func<Hint?> explain)> _buttons = [];
    private QvButtonBase? _pointed;
    private MouseMoves _mouse;
    private float _wait;

    /// <summary>After a tap the tooltip stays away until the mouse leaves the button: it would cover what the tap does.</summary>
    private bool _isTapped;

    /// <param name="z">Relative to the parent. Nearer to the viewer than everything that the tooltip may cover.</param>
    public static ButtonHints Add(Transform parent, float z = -3)
    {
        var card = HintCard.Add(parent, Width, z);
        return card.gameObject.AddComponent<ButtonHints>(it => it.card = card);
    }

    /// <summary>Replaces an earlier tooltip of the same button.</summary>
    /// <param name="explain">Asked when the words are needed; null says nothing.</param>
    public void Explain(QvButtonBase button, Func<Hint?> explain)
    {
        _buttons.RemoveAll(entry => entry.button == null || entry.button == button);
        _buttons.Add((button, explain));
        // A tooltip that is shown gets the new text.
        if (button == _pointed && card.hint is not null)
            _wait = 0;
        button.isPolled = true;
    }

    /// <summary>Whether a button has a tooltip.</summary>
    public bool Knows(QvButtonBase button) => _buttons.Exists(entry => entry.button == button);

    /// <summary>What the tooltip of a button would say now.</summary>
    public Hint? Read(QvButtonBase button) => _buttons.Find(entry => entry.button == button).explain?.Invoke();

    /// <summary>
    /// Hides the tooltip and shows it again with updated text, because the button below the mouse has changed its function.
    /// </summary>
    public void Renew() => (card.hint, _wait) = (null, RestSeconds);

    protected override void EachFrame()
    {
        var (pointed, explain) = _buttons.Find(static entry => IsPointedAt(entry.button));
        var hasMoved = _mouse.Follow(pointed != _pointed);
        if (pointed != _pointed)
        {
            // Moving on to another button shows its tooltip without a delay.
            _wait = card.hint is null ? RestSeconds : 0;
            _pointed = pointed;
            _isTapped = false;
        }
        _isTapped |= pointed != null && pointed.fireAction;
        if (pointed == null || _isTapped || !hasMoved)
            card.hint = null;
        else if ((_wait -= Time.Step) <= 0)
        {
            _wait = float.PositiveInfinity;
            card.hint = explain();
            PlaceBeside(pointed);
        }
    }

    private static bool IsPointedAt(QvButtonBase button) =>
        button != null && button.gameObject.activeInHierarchy && button.isVisible
        && button.TouchLayer.Hover is { } mouse && button.CheckPosition(mouse.Position);

    /// <summary>Above the button if there is room, otherwise below it.</summary>
    private void PlaceBeside(QvButtonBase button)
    {
        if (QvGraphicsCore.FindCameraFor(gameObject) is not { } camera)
            return;
        var (view, area) = (camera.view, button.transform.AreaInWorld(button.TouchArea).Upright());
        var room = Math.Max(0, (view.width - card.size.X) / 2 - Gap);
        var above = area.yMax + Gap + card.size.Y;
        transform.position = new Vector3(
            Math.Clamp(area.center.X, view.center.X - room, view.center.X + room),
            above + Gap <= view.yMax - covered ? above : area.yMin - Gap,
            transform.position.Z);
    }
}

/// <summary>For buttons in rows and slots, which don't know their popup.</summary>
public static class ButtonHintsExtensions
{
    /// <summary>The line length of messages, in characters.</summary>
    private const int WrapLength = 45;

    /// <summary>Adds a tooltip to a button that is already in its popup.</summary>
    public static void Explain(this QvButtonBase button, Func<Hint?> explain) => button.GetComponentInParent<Popup>()?.Explain(button, explain);

    /// <summary>Adds a tooltip, and shows its text in a message after a click.</summary>
    public static void ExplainAndTell(this QvButtonBase button, Func<Hint> explain)
    {
        button.Tap = _ => AlertPopup.Create(explain().text).wrapLength = WrapLength;
        button.Explain(() => explain());
    }
}
