using System.Collections;

namespace Hexbanner.Workbench;

/// <summary>Lets the AI decide for the scripted player in live battles, where the game doesn't allow that.</summary>
internal sealed class LiveBattleAi : BattleStateBase
{
    private readonly AILogicState ai = new();

    /// <summary>Takes over the player's side of the next live battle. Call this in every frame.</summary>
    public static void Join()
    {
        if (BattleConfiguration.awaited is PvpBattleConfiguration battle)
            battle.substitute ??= new LiveBattleAi();
    }

    public override IEnumerator Logic(bool newCreature)
    {
        // A person doesn't decide in the same frame either.
        yield return null;
        ai.scene = scene;
        yield return ai.Logic(newCreature: true);
    }
}
