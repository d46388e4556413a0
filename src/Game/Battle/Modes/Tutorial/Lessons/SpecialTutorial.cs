using static Hexbanner.BattleTutorial;
using static Hexbanner.BattleTutorialDecisionPhase;

namespace Hexbanner;

/// <summary>Teaches that creatures have abilities, by the special shot of one of the player's shooters.</summary>
public sealed class SpecialTutorial : BattleTutorialLogic
{
    public const string Variable = "tutorial_special";

    /// <summary>For modes whose battles may be the one with the lesson; to be called when the scene awakes.</summary>
    public static void AddIfDue(BattleScene scene)
    {
        var player = Player.current;
        if (scene.tutorial is null && !player.variables.Bool(Variable) && player.GetPickedList().Any(
            unit => CreatureMetadata.Find(unit.name) is { } kind && FindShot(kind.GetComponent<Creature>()!) != null))
            scene.gameObject.AddComponent<SpecialTutorial>(it => it.className = Variable).Join(scene);
    }

    private static ActionRanged? FindShot(Creature creature) =>
        creature is { isShooter: true, specialActions: [ActionRanged { isLocked: false } shot, ..] } ? shot : null;

    public override IEnumerable<BattleTutorialState?> Logic()
    {
        PlatformExtrasManager.LogStartTutorial("special-ability");
        if (scene.userPlayer!.aliveArmy.Find(stack => FindShot(stack.creature) != null) is not { } shooter)
        {
            Postpone();
            yield break;
        }
        var shot = FindShot(shooter.creature)!;
        yield return SkipUntil(shooter, SelectStart);
        // Not every shot reaches across the field: then the enemies have to come nearer first.
        while (!shooter.isDead && FindEnemy(shot) == null)
        {
            yield return WaitUntil(shooter, SelectEnd);
            yield return WaitUntil(shooter, SelectStart);
        }
        if (shooter.isDead)
            Postpone();
        else
            foreach (var step in Teach(shooter, shot))
                yield return step;
    }

    private IEnumerable<BattleTutorialState?> Teach(CreatureStack shooter, ActionRanged shot)
    {
        var (button, enemy) = (scene.ui!.specialButton[0], FindEnemy(shot)!);
        yield return Wait(1);
        yield return Read(Tell(button, GetMessage("Tutorial.Special.1")));
        var arrow = Point(button, GetMessage("Tutorial.Special.2"));
        yield return WaitForUserSelect(BattleDecisionType.SpecialAction, shot);
        arrow.Close();
        arrow = Point(enemy.tile, GetMessage("Tutorial.Special.3"), right: true);
        yield return WaitForUser(BattleDecisionType.SpecialAction, enemy.tile, true);
        arrow.Close();
        // The shooter may never have another turn for the last word.
        MarkAsGiven();
        yield return WaitUntil(shooter, SelectStart);
        if (!shooter.isDead)
            yield return Read(Tell(button, GetMessage("Tutorial.Special.4")));
    }

    /// <summary>Of those who can be hit now, the one in the highest row: below him there is room for the bubble.</summary>
    private CreatureStack? FindEnemy(ActionRanged shot) => shot.IsAvailable()
        ? scene.cpuPlayer!.aliveArmy.Where(enemy => shot.CanTarget(enemy.tile, false)).MaxBy(enemy => enemy.tile.tileY)
        : null;
}
