using System.Collections;

namespace Hexbanner;

/// <summary>Replaces each killed enemy stack by one from the reserve, and counts the kills.</summary>
public sealed partial class DungeonSurvivalBattleScript : BattleSceneScript
{
    private const int MaxPoints = 10;

    /// <summary>The tiles at the enemy's edge of the field where reserve stacks appear.</summary>
    private static readonly IntVector2[] arrivals =
        [new(6, 0), new(7, 1), new(7, 2), new(8, 3), new(8, 4), new(9, 5), new(9, 6), new(6, 1), new(7, 3), new(8, 5)];

    /// <summary>The reserve. The list is shared with the battle's configuration, which needs to know what is left.</summary>
    public List<BattleSlotConfiguration> addSlot = [];

    /// <summary>The killed enemy stacks.</summary>
    public readonly List<CreatureStack> dead = [];

    public DungeonSurvivalData data;

    /// <summary>The size of the reserve at the start.</summary>
    public int startCountAddStack;

    /// <summary>The number of enemy stacks on the field at the start.</summary>
    public int countStartEnemy;

    private InfernalPointsSet _sets;

    private static BattleScene scene => BattleScene.current;

    protected override IEnumerator? OnConfigure()
    {
        var places = arrivals.Select(scene.field.GetPositionAtIndex).Select(place => new Vector2(place.X, place.Y));
        _sets = gameObject.AddComponent<InfernalPointsSet>(it => it.locations = [.. places]);
        UpdateKillCount();
        return null;
    }

    private void UpdateKillCount()
    {
        if (scene.ui != null)
            scene.ui.survivalCounterText.text = Localization.GetMessageFormat(
                "DungeonSurvivalBattleScript.Destroyed2", dead.Count, startCountAddStack + countStartEnemy);
    }

    public override void OnCreatureAfterDeath(
        CreatureStack stack, CreatureStack? killer, ActionBase? killerAction, AnimationSequence? animationSequence)
    {
        if (stack.startPlayer == null || stack.startPlayer.side == PlayerSide.Player || stack.isSummoned)
            return;
        dead.Add(stack);
        ShowCoin(stack);
        if (addSlot.Count > 0)
            SendReserve(stack, animationSequence);
        UpdateKillCount();
    }

    private void SendReserve(CreatureStack fallen, AnimationSequence? sequence)
    {
        // A ranged stack is replaced by a ranged one, if the reserve has any.
        var next = Math.Max(0, addSlot.FindIndex(slot => slot.creature!.creature.isShooter == fallen.creature.isShooter));
        var (creature, count) = (addSlot[next].creature!.creature, addSlot[next].count);
        if (FindPlace(creature, fallen.tile) is not { } place)
            return;
        addSlot.RemoveAt(next);
        var strength = float.Lerp(data.minFactorLeadership, data.maxFactorLeadership, (float)dead.Count / startCountAddStack);
        var stack = scene.InstantiateCreature(
            creature, fallen.startPlayer, place, Math.Max(1, (int)MathF.Round(strength * count)), null, skipTurn: true, phantom: false)!;
        stack.creature.Look(true);
        ShowArrival(stack, sequence);
        scene.AddAnimateTileActionsAction(stack);
    }

    /// <summary>
    /// Returns a random free arrival tile, or else the tile of the killed stack or one next to it. Null when none is free.
    /// </summary>
    private FieldTile? FindPlace(Creature creature, FieldTile left)
    {
        var free = new List<FieldTile>(MaxPoints);
        _sets.FillTilesFor(creature, MaxPoints, free);
        return free.Count > 0 ? free[GlobalRandom.Range(0, free.Count)] : Summons.FindPlace(left, creature);
    }
}
