namespace Hexbanner;

public sealed partial class BattleSceneTimer
{
    private const float IconSize = 44;

    [Template("Battle/TurnClock")]
    private static BattleSceneTimer Template()
    {
        var root = new GameObject("TurnClock");
        var at = root.transform;
        root.AddComponent<QvOpacityController>(node => node.startOpacity = 0);
        var (ours, theirs) = (Kit.Sprite(at, "round_green", 0, 0, size: 72), Kit.Sprite(at, "round_red", 0, 0, size: 72));
        var (oursIcon, theirsIcon) = (Kit.Sprite(at, "clock", 0, 0, IconSize), Kit.Sprite(at, "clock", 0, 0, IconSize));
        var refresh = Kit.Sprite(at, "hourglass", 0, 0, IconSize);
        theirs.startOpacity = 0;
        theirsIcon.startOpacity = 0;
        refresh.startOpacity = 0;
        // The code that shows the clock sets a font size of 10.
        var seconds = Kit.Label(at, "", 0, 0, TextLook.Title, size: 3);
        seconds.requiredTextMesh.characterSize = 10;
        return root.AddComponent<BattleSceneTimer>(it =>
        {
            it.playerTurn = ours;
            it.enemyTurn = theirs;
            it.refreshIcon = refresh;
            it.playerTurnIcon = oursIcon;
            it.enemyTurnIcon = theirsIcon;
            it.timerLabel = seconds;
            it.charSize = seconds.requiredTextMesh;
            it.turnTime = new(
                Initial: 30, EarlyMin: 15, EarlyMax: 40, EarlyIncrement: 12, LateMin: 12, LateMax: 30, LateIncrement: 9,
                LateRound: 10, ArmageddonMin: 8, ArmageddonMax: 15, ArmageddonIncrement: 6);
        });
    }

    [Example("turn-clock")]
    private static void Show()
    {
        ExampleGround.Show();
        var x = -150;
        foreach (var seconds in new[] { 30f, 10.9f, 7.5f, 3.2f, 0.6f })
        {
            var clock = Instantiate(Templates.Load<BattleSceneTimer>("Battle/TurnClock")!, new Vector3(x, 0, 0));
            clock.playerTurn.opacityController!.opacity = 1;
            clock.isPlayer = true;
            clock.playerTimer = seconds;
            clock.Tick();
            x += 75;
        }
    }
}
