/*
 * After a hit from a living, adjacent attacker, the effect may apply fear and then sets a flag on
 * the feature. OnNextCreatureTurn passes that flag to the AI through the stack's script data if
 * the stack itself is next.
 */
namespace Hexbanner;

/// <summary>May flee from attackers at close range. If its turn comes right after, the AI lets it defend itself.</summary>
public sealed class TimidFeature : CreatureFeature
{
    public FieldTileIndicator? fearIndicator;

    /// <summary>The chance that it doesn't flee.</summary>
    public float fearProbability = 0.5f;

    private bool _scared;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override void OnNextCreatureTurn(CreatureStack stack)
    {
        if (_scared && stack == this.stack)
            stack.scriptData[AILogicState.DefendOnceKey] = Utilities.DummyValue;
        // Cleared whichever stack is next, so that an old scare doesn't affect a later turn.
        _scared = false;
    }

    public sealed class Effect(TimidFeature data) : CreatureFeatureEffect<TimidFeature>(data)
    {
        public override void OnDamageTaken(
            CreatureStack? source, ActionBase? action, int value, bool critical, AnimationSequence? sequence)
        {
            // Order matters: the random number is drawn only for valid attackers, and ApplyFear is
            // called only after the roll allows it.
            if (source == null || source.isDead || target.isDead || !source.IsNextTo(target)
                || BattleScene.current.random.value < data.fearProbability
                || !ActionMeleeFear.ApplyFear(target, source))
                return;
            data._scared = true;
            if (data.fearIndicator != null)
                target.tile.AddIndicator(Instantiate(data.fearIndicator), target.creature.visualHeight);
        }
    }
}
