namespace Hexbanner;

/// <summary>Weaker creatures may fail to retaliate against it.</summary>
public sealed class ReceiveRetaliationFeature : CreatureFeature
{
    /// <summary>The chance that it isn't hit back.</summary>
    public int receiveRetaliationPercent = 100;

    /// <summary>Shown in the description only; in battle there is no lower limit.</summary>
    public int minLevel = 1;

    public int maxLevel = 5;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(ReceiveRetaliationFeature data) : CreatureFeatureEffect<ReceiveRetaliationFeature>(data)
    {
        public override bool MayAvoidRetaliation(CreatureStack source) => source.creature.metadata.level <= data.maxLevel;

        public override bool ShouldReceiveRetaliation(CreatureStack source, AnimationSequence? sequence) =>
            BattleScene.current.random.Range(0, 100) > data.receiveRetaliationPercent
            || !MayAvoidRetaliation(source);
    }
}
