namespace Hexbanner;

/// <summary>Summons a stone. It deals damage on landing, more with every throwing creature.</summary>
public sealed class ActionTargetedSpawnCyclopsStone : ActionTargetedSpawn
{
    public override void OnSuccess(FieldTile target)
    {
        if (_stack!.creature.metadata.className != "CyclopsStone")
            return;
        _stack.isFlyable = true;
        if (_stack.creature.GetComponentInChildren<ActionWave>() is { } fall)
            fall.damage = fall.damage.Times(casterCount);
    }
}
