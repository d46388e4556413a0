/*
 * Builds the turn clock and its sparks in code, as templates that are loaded by name. The clock's
 * template creates the sprites and the label, then hands them with the time limits to a
 * BattleSceneTimer, which does the counting. The sparks are a separate object with one particle
 * system. The example loads the clock's template and shows it with different times left.
 */
namespace Hexbanner;

public sealed partial class BattleSceneTimer
{
    private const float IconSize = 44;

    [Template("Battle/TurnClock")]
    private static BattleSceneTimer Template()
    {
        var root = new GameObject("TurnClock");
        var at = root.transform;
        // The clock starts invisible. BattleSceneTimer.Tick starts no countdown while the opacity
        // is 0, so whoever shows the clock must raise the opacity first.
        root.AddComponent<QvOpacityController>(node => node.startOpacity = 0);
        var (ours, theirs) = (Kit.Sprite(at, "round_green", 0, 0, size: 72), Kit.Sprite(at, "round_red", 0, 0, size: 72));
        var (oursIcon, theirsIcon) = (Kit.Sprite(at, "clock", 0, 0, IconSize), Kit.Sprite(at, "clock", 0, 0, IconSize));
        var refresh = Kit.Sprite(at, "hourglass", 0, 0, IconSize);
        // Both teams' markers and icons lie on the same spot, so the enemy's start hidden and the
        // player's are the ones seen first.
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
            // With these limits, Increment turns 5 seconds left into 17 in an early round: 4 + 12
            // = 16 lies between 15 and 40, and the second set aside is added back. With 0 left,
            // the 12 granted are raised to 15, which gives 16. The late values apply from round
            // 10.
            it.turnTime = new(
                Initial: 30, EarlyMin: 15, EarlyMax: 40, EarlyIncrement: 12, LateMin: 12, LateMax: 30, LateIncrement: 9,
                LateRound: 10, ArmageddonMin: 8, ArmageddonMax: 15, ArmageddonIncrement: 6);
        });
    }

    /// <summary>Sparks around the clock at the beginning of the player's turn.</summary>
    [Template("Battle/TurnSparks")]
    private static ParticleAnimation SparksTemplate() => new GameObject("TurnSparks").AddComponent<ParticleAnimation>(it =>
    {
        it.destroyOnStop = true;
        it.particles =
        [
            it.gameObject.AddComponent<ParticleSystem>(sparks =>
            {
                // The sparks don't start with the object; the code that creates them has to play
                // them.
                sparks.playOnAwake = false;
                // The clock itself grows at this moment.
                sparks.useWorldSpace = false;
                sparks.duration = 0.1f;
                // All 32 sparks leave at time 0, and none lives longer than 0.9 seconds, so the
                // effect is over in less than a second.
                sparks.bursts = [new Burst(0, 32)];
                sparks.shape = EmissionShape.Circle;
                sparks.shapeSize = new Vector2(34);
                sparks.startLifetime = new(0.5f, 0.9f);
                sparks.startSize = new(5, 11);
                sparks.startSpeed = new(50, 140);
                sparks.startColor = Color.Hex("#FFE28A");
                sparks.spin = new(-200, 200);
                // Each spark shrinks to nothing over its life, so it doesn't vanish abruptly at
                // the end.
                sparks.sizeOverLife = new Curve((0, 1), (1, 0));
                sparks.sharedMaterial = new Material(Shader.flat);
            }),
        ];
    });

    [Example("turn-clock")]
    private static void Show()
    {
        ExampleGround.Show();
        var x = -150;
        // One value for each look: 30 is above the icon limit of 11 and shows the icon, 10.9 a
        // yellow 10, 7.5 an orange 7, 3.2 a red 3, and 0.6 a red 0, because fractions are cut off.
        foreach (var seconds in new[] { 30f, 10.9f, 7.5f, 3.2f, 0.6f })
        {
            var clock = Instantiate(Templates.Load<BattleSceneTimer>("Battle/TurnClock")!, new Vector3(x, 0, 0));
            // Must come before Tick, which does nothing for a clock with opacity 0.
            clock.playerTurn.opacityController!.opacity = 1;
            clock.isPlayer = true;
            clock.playerTimer = seconds;
            clock.Tick();
            x += 75;
        }
    }
}
