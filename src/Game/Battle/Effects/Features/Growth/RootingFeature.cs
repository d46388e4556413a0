/*
 * Counts the turns that the stack has stayed in place and turns them into physical defence.
 * OnBeforeNewTurn adds a step if there was no move since its last call, OnBeginMove drops all
 * steps, and both mark the attributes so that Affect applies the new count.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Takes less damage the longer it stays on the same tile.</summary>
public sealed class RootingFeature : GrowingFeature
{
    /// <summary>The defence added by each turn without movement.</summary>
    public float deltaIncreaseFactor;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect : HighlightedFeatureEffect<RootingFeature>
    {
        private int _rooted;
        private bool move;

        public Effect(RootingFeature data) : base(data) => activateBeforeTurn = true;

        public override IEnumerator? OnBeforeNewTurn(AnimationSequence? sequence)
        {
            // The first round gives no step.
            if (!move && _rooted < data.maxIncreases && BattleScene.current.currentRound > 1)
            {
                _rooted++;
                sequence.PlayOn(target, data.animation);
            }
            // Cleared only after the test. After a move in round 2, round 3 gives no step and
            // round 4 gives the first.
            move = false;
            target.SetAttributesDirty();
            return null;
        }

        public override IEnumerator? OnBeginMove(FieldTile from, FieldTile to)
        {
            _rooted = 0;
            move = true;
            target.SetAttributesDirty();
            return null;
        }

        /// <summary>
        /// The cast cuts off the fraction: a defence of 10 with three steps of 0.5 gives 11, not
        /// 11.5.
        /// </summary>
        public override void Affect(CreatureAttributes attributes) => attributes.physicalDefense =
            (int)(attributes.physicalDefense + _rooted * Utilities.ToFix64(data.deltaIncreaseFactor));
    }
}
