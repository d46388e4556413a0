namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>Negative when <paramref name="a"/> acts before <paramref name="b"/>.</summary>
    public static int CompareCreatureInitiative(IBattleSceneActor a, IBattleSceneActor b) =>
        throw new NotImplementedException();

    /// <summary>The order of a new round.</summary>
    public void MakeInitiativeLine() => throw new NotImplementedException();

    /// <summary>Drops who can't act any more and restores the order.</summary>
    public void UpdateInitiativeLine() => throw new NotImplementedException();

    /// <summary>Lets a newcomer act in the running round, if its turn hasn't passed.</summary>
    public void PlaceInLine(IBattleSceneActor actor) => throw new NotImplementedException();
}
