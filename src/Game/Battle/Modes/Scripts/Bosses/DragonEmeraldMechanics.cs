/*
 * Ties poison on the field to the stacks that stand in it. An effect given to each initialized
 * stack looks for a PlaceablePoison on its own tile before its turn, and the start of a round
 * clears poison whose time is up. The two halves meet only in the placeables of the tiles.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>
/// The emerald dragon's poisoned tiles damage walking stacks that begin their turn there, and disappear after some rounds.
/// </summary>
public sealed class DragonEmeraldMechanics : BattleSceneScript
{
    public override void InitializeCreatureStack(CreatureStack stack) =>
        stack.AddEffectToList(new DragonEmeraldPoisonEffect());

    protected override IEnumerator? OnStartRound()
    {
        var scene = BattleScene.current;
        // Counting down keeps the remaining indexes valid when an entry leaves the list. Poison
        // with startRound 3 and roundDuration 2 goes in round 5, since 5 - 3 >= 2.
        foreach (var tile in scene.field)
            for (var i = tile.placeables.Count - 1; i >= 0; i--)
                if (tile.placeables[i] is PlaceablePoison poison
                    && scene.currentRound - poison.startRound >= poison.roundDuration)
                {
                    poison.LeaveField();
                    Destroy(poison.gameObject);
                }
        return null;
    }
}

public sealed class DragonEmeraldPoisonEffect : CreatureFeatureEffect
{
    public DragonEmeraldPoisonEffect() => activateBeforeTurn = true;

    public override IEnumerator? OnBeforeNewTurn(AnimationSequence? sequence)
    {
        if (target.creature.moveType != MoveType.Walk
            || target.tile.placeables.OfType<PlaceablePoison>().FirstOrDefault() is not { } poison)
            return null;
        sequence.PlayOn(target, poison.damageAnimation);
        target.TakeActionDamage(null, null, poison.damage, Fix64.One, sequence);
        return null;
    }
}
