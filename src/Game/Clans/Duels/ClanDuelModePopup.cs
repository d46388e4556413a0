/*
 * Lets a player pick a duel mode, then his army, and then starts the search for opponents with an
 * invitation. The template builds the window and OnConfigure wires its buttons; each leads through
 * ChooseArmy to a DuelStartPopup, whose onStart opens the matching popup with the data of
 * MakeMatching. ClanDuelCard and ClanDuelScene draw the picture above each button, and
 * ClanDuelSidePopup uses them too.
 */
namespace Hexbanner;

/// <summary>Invites clan mates to a friendly duel, one against one or two against two.</summary>
public sealed class ClanDuelModePopup : Popup
{
    public QvSpriteButton _buttonExit;
    public TextButton _buttonBattleDefault, _buttonBattleCustom;

    [Template("Popups/ClanDuelModePopup")]
    private static ClanDuelModePopup Template() => Kit.Popup<ClanDuelModePopup>((it, at) =>
    {
        var window = Kit.Window(at, "ClanDuelModePopup.SelectMode", WindowStyle.Paper, width: 700);
        it._buttonExit = window.close;
        var modes = Kit.Row(window.content, gap: 24);
        it._buttonBattleDefault = ClanDuelCard.Add(modes, "ClanDuelModePopup.Classic", 1, "KnightsCommon", "OrcsPeaceful");
        it._buttonBattleCustom = ClanDuelCard.Add(
            modes, "ClanDuelModePopup.Custom2x2", 2, "KnightsCommon", "ElvesCommon", "DwarfCommon", "OrcsPeaceful");
    });

    [Example("clan-duel")]
    private static void Show()
    {
        ClanSamples.Begin(ClanRole.Member, ClanPermissions.Gameplay);
        Spawn(Prototype<ClanDuelModePopup>());
    }

    protected override void OnConfigure()
    {
        _buttonExit.Tap = CloseHandler;
        // The army popup opens only once the player has agreed to the question, and the matching
        // only when he starts from there. Neither side is set for one against one.
        _buttonBattleDefault.Tap = _ => PromptPopup.Ask(Localization.GetMessage("ClansPopupChat.LeadershipLower"), () =>
            ChooseArmy(isTeam: false).onStart = () =>
                PvpMatchingPopup.Create(MakeMatching(DuelsBattleMode.Classic, DuelsBattleSide.Unknown)));
        // No question is asked here. The weak army flag is cleared on the player before the army
        // popup opens, and the inviter takes the left side.
        _buttonBattleCustom.Tap = _ =>
        {
            Player.current.isWeakArmy = false;
            ChooseArmy(isTeam: true).onStart = () =>
                PvpTeamMatchingPopup.CreatePvp(MakeMatching(DuelsBattleMode.Custom2x2, DuelsBattleSide.Left));
        };
    }

    /// <summary>
    /// The caller sets onStart on the returned popup. The minimum of leadership is ignored only in
    /// a duel of one against one.
    /// </summary>
    private static DuelStartPopup ChooseArmy(bool isTeam)
    {
        var popup = Spawn(Prototype<DuelStartPopup>());
        popup.hideTrim = true;
        popup.ignoreMinLead = !isTeam;
        popup.isCustom2x2Battle = isTeam;
        popup.startButton.text = Localization.GetMessage("RaidbossBattleStartPopup.Invite");
        return popup;
    }

    /// <summary>The duel id 0 asks the server for a new invitation.</summary>
    private static DuelsMatching MakeMatching(DuelsBattleMode mode, DuelsBattleSide side) =>
        new(mode, side, trimLeadership: true, eventId: 0, duelId: 0, friendlyPvp: true);
}

/// <summary>An image of the heroes who will fight, with a button below it.</summary>
internal static class ClanDuelCard
{
    private const float Width = 300;

    /// <param name="lookRight">The number of heroes who look to the right; the others face them.</param>
    public static TextButton Add(Transform row, string textKey, int lookRight, params string[] heroes)
    {
        var card = Kit.Column(row, gap: 14);
        var view = Kit.Landscape(card, Width, 190);
        // The scene reads both values once, when it starts, so they are set while it is being
        // added.
        view.gameObject.AddComponent<ClanDuelScene>(it => (it.heroes, it.lookRight) = (heroes, lookRight));
        var button = Kit.Button(card, textKey, ButtonLook.Go);
        button.smallestWidth = Width;
        return button;
    }
}

/// <summary>
/// Must sit on the object that Kit.Landscape made, since it looks there for the Landscape to draw
/// on.
/// </summary>
internal sealed class ClanDuelScene : Component
{
    private const float Ground = -78;

    public string[] heroes = [];
    public int lookRight;

    protected override void WhenStarted()
    {
        GetComponent<Landscape>()!.Show("meadow");
        // Spreads the heroes evenly around the middle: four stand at -90, -30, 30 and 90, two at
        // -60 and 60. More than two are drawn smaller to fit.
        var step = 240f / heroes.Length;
        for (var i = 0; i < heroes.Length; i++)
        {
            var hero = Kit.Figure(transform, heroes.Length > 2 ? 84 : 116).At((i - (heroes.Length - 1) / 2f) * step, Ground);
            hero.Show(SkinMetadata.Find(heroes[i])!);
            // With lookRight 2, the last two of four heroes turn left; with 0 all turn, and with
            // the full count none does.
            if (i >= lookRight)
                hero.LookLeft();
        }
    }
}
