namespace Hexbanner;

/// <summary>Sets the first enemy bone dragon as the declared enemy of every stack.</summary>
public sealed class DragonBoneMechanics : BattleSceneScript
{
    public const string Dragon = "DragonBone";

    public override void InitializeCreatureStack(CreatureStack stack)
    {
        foreach (var side in BattleScene.current.players)
        {
            if (stack.initialEnemy != null)
                return;
            if (side != stack.startPlayer && !BattleScene.IsAlly(null, stack.startPlayer, null, side))
                stack.initialEnemy = side.aliveArmy.Find(enemy => enemy.creature.metadata.className == Dragon);
        }
    }
}
