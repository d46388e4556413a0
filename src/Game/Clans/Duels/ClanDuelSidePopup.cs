/*
 * Shows both teams of a duel and reports the chosen side through onSideAccept. Whoever spawns it
 * sets the free places and the callback; OnConfigure then wires each button with Wire, which
 * disables a full side and explains why.
 */
namespace Hexbanner;

/// <summary>Lets a player who joins a team duel choose his side.</summary>
public sealed class ClanDuelSidePopup : Popup
{
    public QvSpriteButton _buttonExit;
    public TextButton _buttonSideLeft, _buttonSideRight;

    /// <summary>Whether the team has a free place.</summary>
    public bool leftAvailable, rightAvailable;

    /// <summary>
    /// May be null, as in the example; a tap then only closes the popup.
    /// </summary>
    public Action<DuelsBattleSide>? onSideAccept;

    [Template("Popups/ClanDuelSidePopup")]
    private static ClanDuelSidePopup Template() => Kit.Popup<ClanDuelSidePopup>((it, at) =>
    {
        var window = Kit.Window(at, "ClanDuelSidePopup.SelectTeam", WindowStyle.Paper, width: 700);
        it._buttonExit = window.close;
        // The left team looks right and the right team looks left, so the two cards face each
        // other.
        var sides = Kit.Row(window.content, gap: 24);
        it._buttonSideLeft = ClanDuelCard.Add(sides, "ClanDuelSidePopup.Left", 2, "KnightsCommon", "ElvesCommon");
        it._buttonSideRight = ClanDuelCard.Add(sides, "ClanDuelSidePopup.Right", 0, "DwarfCommon", "OrcsPeaceful");
    });

    [Example("clan-duel-side")]
    private static void Show()
    {
        ClanSamples.Begin(ClanRole.Member, ClanPermissions.Gameplay);
        Spawn(Prototype<ClanDuelSidePopup>()).rightAvailable = true;
    }

    protected override void OnConfigure()
    {
        _buttonExit.Tap = CloseHandler;
        Wire(_buttonSideLeft, leftAvailable, DuelsBattleSide.Left);
        Wire(_buttonSideRight, rightAvailable, DuelsBattleSide.Right);
    }

    /// <summary>
    /// The free place is captured here, so a later change of leftAvailable or rightAvailable has no
    /// effect on the button or its hint.
    /// </summary>
    private void Wire(TextButton button, bool isFree, DuelsBattleSide side)
    {
        button.IsEnabled = isFree;
        Explain(button, () => isFree ? null : new Hint("", Localization.GetMessage("ClanDuelSidePopup.Complete")));
        button.Tap = _ =>
        {
            // The callback runs before the popup closes.
            onSideAccept?.Invoke(side);
            Close();
        };
    }
}
