namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>Gives a stack that enters the battle, or comes back to life, its permanent effects.</summary>
    public void InitializeCreature(CreatureStack stack) => throw new NotImplementedException();

    public void SetCreatureDead(CreatureStack stack) => throw new NotImplementedException();

    public void SetCreatureAlive(CreatureStack stack) => throw new NotImplementedException();

    /// <summary>Summons a stack. The callback gets the new creature before its stack is built.</summary>
    public CreatureStack? InstantiateCreature(
        Creature? creature, BattlePlayerBase? player, FieldTile? tile, int count,
        Action<Creature>? onInstantiateCreature, bool skipTurn, bool phantom) => throw new NotImplementedException();

    /// <summary>Tells sides and effects of every damage.</summary>
    public void OnCreatureDamage(
        CreatureStack receiver, ActionBase? action, CreatureStack? dealer, bool critical,
        AnimationSequence? animationSequence) => throw new NotImplementedException();
}
