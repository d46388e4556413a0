namespace Hexbanner;

/// <summary>A stone whose fall hurts more the more throw it.</summary>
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
