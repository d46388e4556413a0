namespace Hexbanner.Tests;

/// <summary>The AI in a situation that is written as "Footman:10@3,1 Archer:5@0,0".</summary>
public abstract class AiTest : BattleTest
{
    protected readonly AILogicState ai = new();
    protected readonly BattlePlayerBase ours;
    protected readonly BattlePlayerBase theirs;

    protected AiTest()
    {
        scene.defenseSpell = BattleArena.MakeDefenseSpell(scene.transform);
        (ours, theirs) = (Side(PlayerSide.Player), Side(PlayerSide.Enemy));
        scene.currentRound = 1;
    }

    protected List<CreatureStack> Put(BattlePlayerBase side, string stacks) =>
        [.. stacks.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(stack => PutOne(side, stack))];

    private CreatureStack PutOne(BattlePlayerBase side, string text)
    {
        var parts = text.Split(':', '@', ',');
        var tile = Tile(int.Parse(parts[2]), int.Parse(parts[3]));
        var kind = CreatureMetadata.Find(parts[0])!;
        var stack = scene.InstantiateCreature(kind.creature, side, tile, int.Parse(parts[1]), null, false, false)!;
        // Every ability has had time to get ready.
        for (var turn = 0; turn < 9; turn++)
            stack.InitializeTurn();
        return stack;
    }

    /// <summary>It is a stack's turn. What the AI draws is given; a draw too many is an error.</summary>
    protected void BeginTurn(CreatureStack stack, params float[] draws)
    {
        ai.scene = scene;
        ai.random = new FixedRandom(draws);
        scene.currentStack = stack;
        scene.currentActor = stack;
        scene.currentPlayer = stack.player;
    }

    /// <summary>What the AI decides for the acting stack, like "Move 3,1".</summary>
    protected string Decide(bool newCreature = true)
    {
        scene.actionNumber++;
        scene.RecalculateActionMap();
        scene.actingStack.creature.defaultAction!.UpdateState();
        scene.SetDecision(BattleDecision.None);
        Assert.False(ai.Logic(newCreature).MoveNext());
        var decision = scene.decision;
        return decision.target is { } target ? $"{decision.type} {target.x},{target.y}" : $"{decision.type}";
    }

    /// <summary>Everything that the AI weighs for a stack, as developers read it.</summary>
    protected List<string> Weigh(CreatureStack stack)
    {
        BeginTurn(stack);
        ai.random = new BattleRandom(1);
        log.Clear();
        AILogicState.debugAI = true;
        Decide();
        AILogicState.debugAI = false;
        var lines = log.SelectMany(text => text.Split('\n'));
        return [.. lines.Where(line => line.StartsWith("   ") && !line.Contains("=>")).Select(line => line.Trim())];
    }
}
