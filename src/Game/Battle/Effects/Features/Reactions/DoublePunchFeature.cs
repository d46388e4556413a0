namespace Hexbanner;

/// <summary>May attack a second time after the target has retaliated.</summary>
public sealed class DoublePunchFeature : CreatureFeature
{
    private const string AllowKey = "allowDoublePunch";
    private const string DoneKey = "doublePunch";

    /// <summary>The chance by creature level of the retaliating stack, from level 1.</summary>
    private static readonly float[] chances = [0.3f, 0.25f, 0.2f, 0.15f, 0.1f];

    /// <summary>The chance shown in the description.</summary>
    public float successFactor = 0.3f;

    public int maxLevel = 5;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    private float GetChance(int level) =>
        level <= maxLevel && level.IsWithin(1, chances.Length) ? chances[level - 1] : 0;

    public sealed class Effect(DoublePunchFeature data) : HighlightedFeatureEffect<DoublePunchFeature>(data)
    {
        public override void OnDamageDealt(
            ActionBase? action, CreatureStack? target, int value, bool critical, AnimationSequence? sequence)
        {
            if (action != null && action == this.target.creature.defaultAction && !action.IsRetaliation())
                this.target.perActionData[AllowKey] = true;
        }

        public override void OnDamageTaken(
            CreatureStack? source, ActionBase? action, int value, bool critical, AnimationSequence? sequence)
        {
            if (source == null || !action.IsRetaliation()
                || !target.HasPerActionData(AllowKey) || target.HasPerActionData(DoneKey))
                return;
            target.perActionData[DoneKey] = true;
            // The random number is taken even when the chance is 0: both devices of a duel must consume the same sequence.
            if (BattleScene.current.random.value <= data.GetChance(source.creature.metadata.level))
                BattleScene.current.AddCreatureAction();
        }
    }
}
