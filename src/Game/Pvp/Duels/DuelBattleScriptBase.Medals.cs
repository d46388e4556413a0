namespace Hexbanner;

// Medals that enemy stacks drop. They are drawn from GlobalRandom, so that the battle's own random numbers stay the same on both
// devices of a live duel.
public abstract partial class DuelBattleScriptBase
{
    private const float DropChance = 0.25f;

    public override void InitializeCreatureStack(CreatureStack stack)
    {
        if (medalsEnabled && IsOfEnemyArmy(stack))
            stack.AddEffectToList(new DuelMedalFeature(this));
    }

    /// <summary>Summoned stacks don't count.</summary>
    protected static bool IsOfEnemyArmy(CreatureStack stack) =>
        stack.player!.side == PlayerSide.Enemy && stack.originalIndex is not null;

    private void Drop(CreatureStack dead, AnimationSequence? sequence)
    {
        if (!Player.current.chestDuels.isAvailableMedals() || rules.duelStarsMode == 1 || medals >= maxAmountMedals)
            return;
        var carriers = scene.totalCreatures.Count(stack => !stack.isDead && stack.player!.side == PlayerSide.Enemy
            && stack.effects.Any(effect => effect is DuelMedalFeature));
        if (maxAmountMedals - medals < carriers && GlobalRandom.value >= DropChance)
            return;
        medals++;
        if (scene.itemResourceAnimationPrototype == null || sequence is null)
            return;
        var shown = Instantiate(scene.itemResourceAnimationPrototype);
        shown.SetActive(true);
        if (shown.GetComponentInChildren<QvSprite>(true) is { } sprite)
            sprite.Play("res_medal");
        sequence.Play(shown.GetComponent<AnimationBase>(), dead, dead.tile);
    }

    /// <summary>Notifies the script of the stack's death. It has no effect on the battle.</summary>
    private sealed class DuelMedalFeature(DuelBattleScriptBase _duelBattleScript) : CreatureFeatureEffect
    {
        public override void OnDeath(
            CreatureStack? killer, ActionBase? action, AnimationSequence? sequence,
            out bool preventAfterDeath, out AfterDeathHandler? afterDeath)
        {
            preventAfterDeath = false;
            afterDeath = dead => _duelBattleScript.Drop(dead, sequence);
        }
    }
}
