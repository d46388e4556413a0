/*
 * Builds the layouts of the three matching popups: a duel, a battle of two teams and a search for
 * an ally. Each Template passes a builder to Kit.Popup, which calls the shared AddStage first and
 * then places its own figures. The fields assigned here are used without null checks by
 * PvpMatchingPopup, so a new variant has to assign them all.
 */
namespace Hexbanner;

public partial class PvpMatchingPopup
{
    private const float GroundWidth = 470, GroundHeight = 470;

    /// <summary>The centre of each half, and the height at which figures stand.</summary>
    private protected const float Side = GroundWidth / 2 + 12, Ground = -124;

    [Template("Popups/PvpMatchingPopup")]
    private static PvpMatchingPopup Template() => Kit.Popup<PvpMatchingPopup>((it, at) =>
    {
        AddStage(it, at, "PvpMatchingPopup.Search");
        it._player = MatchFigure.Add(at, -Side, Ground, 290, 300, looksLeft: false);
        it._enemy = MatchFigure.Add(at, Side, Ground, 290, 300, looksLeft: true);
        AddSwords(it, at);
    });

    /// <summary>Adds two views of the arena, the elapsed time and the cancel button.</summary>
    private protected static void AddStage(PvpMatchingPopup it, Transform at, string titleKey)
    {
        // The left half comes first, because OnConfigure derives each view's position from its
        // index: 1/3 for the left and 2/3 for the right.
        it._grounds =
        [
            Kit.Landscape(at, GroundWidth, GroundHeight).At(-Side, 24),
            Kit.Landscape(at, GroundWidth, GroundHeight).At(Side, 24),
        ];
        Kit.Ribbon(at, Localization.GetMessage(titleKey), 0, 290, 34, 760);
        it._timer = Kit.Countdown(at, TextLook.Button, 30).At(0, -246);
        it._button = Kit.Button(at, "PvpMatchingPopup.Cancel", ButtonLook.Plain).At(0, -310);
        it._button.TriggerOnCancel = true;
    }

    /// <summary>
    /// OnConfigure hides the swords, and CrossSwords later fades them in while shrinking them from
    /// triple size.
    /// </summary>
    private protected static void AddSwords(PvpMatchingPopup it, Transform at) =>
        it._swords = Kit.Sprite(Kit.Group(at, "swords", 0, 60, -2), "versus", 0, 0, 150, "Duels");
}

public sealed partial class PvpTeamMatchingPopup
{
    /// <summary>
    /// Half the distance between team mates. With Side at 247, the four figures stand at -355,
    /// -139, 139 and 355.
    /// </summary>
    private const float Step = 108;

    [Template("Popups/PvpTeamMatchingPopup")]
    private static PvpTeamMatchingPopup Template() => Kit.Popup<PvpTeamMatchingPopup>((it, at) =>
    {
        AddStage(it, at, "PvpMatchingPopup.SearchTeams");
        it._player = MatchFigure.Add(at, -Side - Step, Ground, 230, 2 * Step, looksLeft: false);
        // Here _enemy is the partner, so it stands on the player's half and looks the same way.
        // The base class reveals the ally in it, while ShowOpponent fills the two figures on the
        // right.
        it._enemy = MatchFigure.Add(at, -Side + Step, Ground, 230, 2 * Step, looksLeft: false);
        it._enemyFound = MatchFigure.Add(at, Side - Step, Ground, 230, 2 * Step, looksLeft: true);
        it._enemyAllyFound = MatchFigure.Add(at, Side + Step, Ground, 230, 2 * Step, looksLeft: true);
        AddSwords(it, at);
    });
}

public sealed partial class PveMatchingPopup
{
    /// <summary>
    /// The sprite without an image is still needed, since the base class sets the opacity and scale
    /// of _swords in this popup too.
    /// </summary>
    [Template("Popups/PveMatchingPopup")]
    private static PveMatchingPopup Template() => Kit.Popup<PveMatchingPopup>((it, at) =>
    {
        AddStage(it, at, "PvpMatchingPopup.SearchAlly");
        it._player = MatchFigure.Add(at, -Side, Ground, 290, 300, looksLeft: false);
        it._enemy = MatchFigure.Add(at, Side, Ground, 290, 300, looksLeft: false);
        // Partners cross no swords.
        it._swords = Kit.Sprite(at, "", 0, 0);
    });
}
