namespace Hexbanner;

public partial class DuelStartPopup
{
    private const float TrimWidth = 620;

    [Template("Popups/DuelStartPopup")]
    private static DuelStartPopup Template() => Kit.Popup<DuelStartPopup>((it, at) =>
    {
        var window = Kit.Window(at, "DuelStartPopup.Title", WindowStyle.Paper, SquadPage.Width + 46);
        AddSquad(it, window);
    });

    /// <summary>Adds the squad page and the buttons. Derived popups have windows of their own.</summary>
    protected static void AddSquad(DuelStartPopup it, WindowFrame window)
    {
        it.closeButton = window.close;
        it.squad = SquadPage.Add(window.content);
        it.restrictedText = Kit.Text(window.content, "", TextLook.PaperBold, 23);
        var trim = Kit.Cell(window.content, TrimWidth, 48);
        it.trimOpacity = Kit.Node(trim);
        (it.trimLeadership, it.trimTick) = Kit.CheckBox(trim, Localization.GetMessage("DuelStartPopup.Trim"), -TrimWidth / 2, 0, TrimWidth);
        it.startButton = Kit.Button(window.actions, "DuelStartPopup.Start", ButtonLook.Main, "icon_battle");
    }

    [Example("duel-start")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        Spawn(Prototype<DuelStartPopup>());
    }

    /// <summary>Two against two: the star limit applies, and there is no check box for the leadership trim.</summary>
    [Example("duel-start-team")]
    private static void ShowTeam()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        var popup = Spawn(Prototype<DuelStartPopup>());
        popup.isCustom2x2Battle = true;
        popup.hideTrim = true;
    }

    /// <summary>A squad that is too weak for the player's level, so that he has to confirm the start.</summary>
    [Example("duel-start-weak")]
    private static void ShowWeak()
    {
        Show();
        player.cache.vars.raw = new JObject { ["leadershipTrim"] = Enumerable.Repeat<JValue?>(900, 60).ToJArray() };
        var popup = FindObjectOfType<DuelStartPopup>()!;
        popup.StartCoroutine(Press(popup));
    }

    private static System.Collections.IEnumerator Press(DuelStartPopup popup)
    {
        yield return new WaitSeconds(0.6f);
        popup.startButton.DoTap();
    }
}
