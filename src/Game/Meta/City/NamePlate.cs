/*
 * Builds a building's name plate and keeps its background, padlock and news sign in line with the
 * text. Add creates the parts and hands them to the component, whose WhenCreated needs them to be
 * set. From then on a changed text calls Fit directly, and a change of isClosed reaches it through
 * Refresh.
 */
namespace Hexbanner;

/// <summary>Name plate of a building, fitted to the length of the name.</summary>
public sealed class NamePlate : Component
{
    private const float Height = 24;
    private const float Padding = 26;

    /// <summary>Width of the padlock on locked buildings.</summary>
    private const float LockWidth = 20;

    public QvSprite back;
    public QvTextMesh label;

    /// <summary>Hidden on open buildings.</summary>
    public QvSprite padlock;

    /// <summary>Indicator for news, at the upper right corner.</summary>
    public QvSprite news;

    private bool _isClosed;

    /// <summary>Whether the plate is grey and has a padlock.</summary>
    public bool isClosed
    {
        get => _isClosed;
        set
        {
            _isClosed = value;
            Refresh();
        }
    }

    public static NamePlate Add(Transform parent, string text, Vector2 at, bool isClosed)
    {
        var plate = Kit.Group(parent, "plate", at.X, at.Y);
        // The width of 60 is provisional, as Fit stretches the plate once the component is
        // created.
        var back = Kit.Stretched(plate, "nameplate", 0, 0, 60, Height, "City");
        var padlock = Kit.Sprite(plate, "lock", 0, 0, 18);
        var label = Kit.Label(plate, text, 0, 0, TextLook.Button, 17);
        var news = Kit.Sprite(plate, "news", 0, 0, 25, "City");
        news.startOpacity = 0;
        return plate.gameObject.AddComponent<NamePlate>(
            it =>
            {
                it.back = back;
                it.label = label;
                it.padlock = padlock;
                it.news = news;
                // Sets the field and not the property, since WhenCreated does the first Refresh.
                it._isClosed = isClosed;
            });
    }

    protected override void WhenCreated()
    {
        label.onTextChanged.AddListener(Fit);
        Refresh();
    }

    protected override void WhenDestroyed() => label.onTextChanged.RemoveListener(Fit);

    private void Refresh()
    {
        back.Play(isClosed ? "nameplate_stone" : "nameplate");
        padlock.opacity = isClosed ? 1 : 0;
        Fit(label);
    }

    private void Fit(QvTextMesh changed)
    {
        var text = changed.requiredTextMesh.width;
        var sign = isClosed ? LockWidth : 0;
        // A closed plate with a text of 80 becomes 80 + 20 + 26 = 126 wide. The label moves 10 to
        // the right and the padlock to -40, so that both together stay centred; the news sign sits
        // at 65, just beyond the right edge at 63.
        Kit.Stretch(back, text + sign + Padding, Height);
        changed.transform.localPosition = new Vector3(sign / 2, 0, 0);
        news.transform.localPosition = new Vector3((text + sign + Padding) / 2 + 2, Height / 2 - 1, 0);
        padlock.transform.localPosition = new Vector3(-text / 2, 0, 0);
    }
}
