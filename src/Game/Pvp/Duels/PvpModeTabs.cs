namespace Hexbanner;

public enum PvpMode { Duels, Arena, Hunt, Ladder }

/// <summary>The tabs by which the screens of duels, arena, hunt and ladder lead to each other.</summary>
public sealed class PvpModeTabs : Component
{
    public const int MinLevelOfArena = 14;

    private const float Width = 970, Height = 648;

    public TabRow tabs;
    public PvpMode current;

    /// <summary>Adds a window with the tabs. All have the same size, so that the tabs stay where they are.</summary>
    /// <returns>The window, and the column below the tabs. They touch its first row.</returns>
    public static (WindowFrame window, Transform column) AddWindow(Transform at, string titleKey, PvpMode current)
    {
        var window = Kit.Window(at, titleKey, WindowStyle.Paper, Width, Height);
        window.isContentAtTop = true;
        var column = Kit.Column(window.content, gap: -6);
        var tabs = Kit.Tabs(Kit.Cell(column, 850, 50), 0, 0, 206, [.. TextKeys().Select(Localization.GetMessage)]);
        tabs.selected = (int)current;
        tabs.gameObject.AddComponent<PvpModeTabs>(it => (it.tabs, it.current) = (tabs, current));
        return (window, column);
    }

    [TextKeys]
    private static IEnumerable<string> TextKeys() => Enum.GetNames<PvpMode>().Select(mode => "PvpModeTabs." + mode);

    protected override void WhenStarted() => tabs.chosen = chosen =>
    {
        if (!TryOpen((PvpMode)chosen))
            tabs.selected = (int)current;
    };

    private bool TryOpen(PvpMode mode)
    {
        var (level, huntLevel) = (Player.current.level, Player.current.cache.vars.huntMinLevel);
        if (mode == PvpMode.Arena && level < MinLevelOfArena)
            return Refuse("Duels2Popup.ArenaWillOpens", MinLevelOfArena);
        if (mode == PvpMode.Hunt && level < huntLevel)
            return Refuse("Duels2Popup.HuntWillOpens", huntLevel);
        Popup _ = mode switch
        {
            PvpMode.Duels => Popup.Spawn(Popup.Prototype<Duels2Popup>()),
            PvpMode.Arena => Popup.Spawn(Popup.Prototype<OnlineArenaPopup>()),
            PvpMode.Hunt => Popup.Spawn(Popup.Prototype<OnlineHuntPopup>()),
            _ => Popup.Spawn(Popup.Prototype<DuelsTopPopup>()),
        };
        GetComponentInParent<Popup>()!.Close();
        return true;
    }

    private static bool Refuse(string key, int level)
    {
        AlertPopup.Create(Localization.GetMessageFormat(key, level));
        return false;
    }
}
