using static Hexbanner.BattleTutorial;
using static Hexbanner.BattleTutorialDecisionPhase;

namespace Hexbanner;

/// <summary>Teaches how to use the abilities of creatures, with a ranged stack's special shot.</summary>
public sealed class SpecialTutorial : BattleTutorialLogic
{
    public const string Variable = "tutorial_special";

    /// <summary>Adds the tutorial to a new battle scene, if the player hasn't finished it and has a creature for it.</summary>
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
        yield return WaitUntil(shooter, SelectStart);
        // The enemies can be out of range at first.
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
        var (button, enemy) = (scene.hud.specialButton[0], FindEnemy(shot)!);
        yield return Wait(1);
        yield return Read(ShowText(button, GetMessage("Tutorial.Special.1")));
        var arrow = Point(button, GetMessage("Tutorial.Special.2"));
        yield return WaitForUserSelect(BattleDecisionType.SpecialAction, shot);
        arrow.Close();
        var range = shot.targetRule.HasBorder(shooter) ? " " + GetMessage("Tutorial.Special.Range") : "";
        arrow = Point(enemy.tile, GetMessage("Tutorial.Special.3") + range, right: true);
        yield return WaitForUser(BattleDecisionType.SpecialAction, enemy.tile, true);
        arrow.Close();
        // The tutorial counts as finished here, because the shooter may die before the last hint.
        MarkAsGiven();
        yield return WaitUntil(shooter, SelectStart);
        if (!shooter.isDead)
            yield return Read(ShowText(button, GetMessage("Tutorial.Special.4")));
    }

    /// <summary>The target in the highest row: there is room for the bubble below it.</summary>
    private CreatureStack? FindEnemy(ActionRanged shot) => shot.IsAvailable()
        ? scene.cpuPlayer!.aliveArmy.Where(enemy => shot.CanTarget(enemy.tile, false)).MaxBy(enemy => enemy.tile.tileY)
        : null;
}
