using System.Collections;

namespace Hexbanner.Workbench;

/// <summary>Decides for the scripted player in live battles, in which the game never does that.</summary>
internal sealed class LiveMind : BattleStateBase
{
    private readonly AILogicState computer = new();

    /// <summary>Takes the player's place in the battle that is about to begin. To be called in every frame.</summary>
    public static void Join()
    {
        if (BattleConfiguration.awaited is PvpBattleConfiguration battle)
            battle.substitute ??= new LiveMind();
    }

    public override IEnumerator Logic(bool newCreature)
    {
        // As long as somebody needs to choose.
        yield return null;
        computer.scene = scene;
        yield return computer.Logic(newCreature: true);
    }
}
