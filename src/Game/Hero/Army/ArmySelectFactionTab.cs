/*
 * Shows one faction as a tab and decides what a tap on it does. Add builds the objects, Configure
 * sets the faction and leaves the tab unselected, and Select then switches it on and off. An
 * unselected tab reports the tap through selected if the local player has the faction, explains
 * the required level if the faction is merely unlocked, and otherwise shows a lock and ignores
 * taps. The tab doesn't select itself: whoever handles selected has to call Select on the tabs
 * concerned.
 */
namespace Hexbanner;

/// <summary>A faction tab of the squad editor, with the portrait of its hero.</summary>
public sealed class ArmySelectFactionTab : Component
{
    public const float Width = 84;
    private const float Height = 62;

    /// <summary>Sprite names, indexed by <see cref="CreatureFaction"/>.</summary>
    public static readonly string[] portraits =
    [
        "", "portrait_4", "portrait_6", "portrait_2", "portrait_3", "portrait_7",
        "portrait_5", "portrait_1", "portrait_8", "portrait_9", "portrait_10",
    ];

    public QvOpacityController opacityController;
    public QvButtonBase button;
    public QvSprite image;

    /// <summary>Background that is visible while the tab is selected.</summary>
    public QvOpacityController body;

    public CreatureFaction faction { get; private set; }

    /// <summary>The faction's name, unless the tab shows a lock.</summary>
    public Hint? hint => Tables.IsFactionUnlockedForPlayer(faction) ? new Hint(Tables.GetFaction(faction).GetTitleNominative()) : null;

    /// <summary>
    /// Read at the moment of the tap, so it may be set after Configure.
    /// </summary>
    public Action<ArmySelectFactionTab>? selected { get; set; }

    public static ArmySelectFactionTab Add(Transform parent, float x)
    {
        var at = Kit.Group(parent, "tab", x);
        var node = Kit.Node(at);
        return at.gameObject.AddComponent<ArmySelectFactionTab>(it =>
        {
            it.opacityController = node;
            Kit.Stretched(at, "tab_off", 0, 0, Width, Height);
            var chosen = Kit.Group(at, "body");
            it.body = Kit.Node(chosen);
            Kit.Stretched(chosen, "tab_on", 0, 2, Width, Height + 6);
            it.image = Kit.Sprite(at, "portrait_1", 0, 0, Height - 6, "Hero");
            it.button = Kit.TapArea(at, 0, 0, Width, Height);
        });
    }

    public void Configure(CreatureFaction faction)
    {
        this.faction = faction;
        // The faction's number is the index, so a new faction needs an entry in portraits. This
        // comes before Select, which may replace the portrait with the lock.
        image.Play(portraits[(int)faction]);
        Select(false);
    }

    public void Select(bool isSelected)
    {
        body.opacity = isSelected ? 1 : 0;
        image.offset = new Vector2(0, isSelected ? -3 : 0);
        // A selected tab keeps no handler, so it can't be chosen twice; ChooseTap sets one only
        // for an unselected tab.
        button.Tap = null;
        if (!isSelected)
            ChooseTap();
        // Disabled when selected or locked, the two cases without a handler.
        button.IsEnabled = button.Tap is not null;
    }

    private void ChooseTap()
    {
        // Having the faction is tested first, so a faction that the player has stays selectable
        // whatever the unlock rule says.
        if (Player.current.GetFaction(faction) is not null)
            button.Tap = _ => selected?.Invoke(this);
        else if (Tables.IsFactionUnlockedForPlayer(faction))
        {
            image.opacity = 0.5f;
            button.Tap = ExplainLock;
        }
        else
            image.Play("lock");
    }

    private void ExplainLock(QvButtonBase tapped)
    {
        var row = Tables.GetFaction(faction);
        AlertPopup.Create(Localization.GetMessageFormat("ArmySelectFactionTab.WillOpen", row.GetTitleNominative(), row.MinLevel));
    }
}
