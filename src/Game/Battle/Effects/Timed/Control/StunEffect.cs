namespace Hexbanner;

/// <summary>The stack loses its turns. It may wake up when it takes damage.</summary>
public sealed class StunEffect : DescribedEffectBuilder
{
    public const string Id = "Stun";

    public int turns = 1;
    public bool activateBeforeTurn = true;
    public bool awakeOnDamage;

    protected internal override string defaultId => Id;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { indication = CreatureStackEffectIndication.Negative };

    public sealed class Cookie(StunEffect data) : CountingCookie<StunEffect>(data, data.turns)
    {
        /// <summary>Only stuns without a name are merged: those with their own names are added up.</summary>
        public override string id => Id;

        /// <summary>It ends at the start of a turn, which the stack doesn't lose.</summary>
        public override int remainingTurns => base.remainingTurns - (data.activateBeforeTurn ? 1 : 0);

        public override bool IsOver() => base.IsOver() || effect is Effect { wakeUp: true };
    }

    public sealed class Effect : BuiltEffect<StunEffect, Cookie>
    {
        public bool wakeUp;

        public Effect(StunEffect builder) : base(builder)
        {
            activateBeforeTurn = builder.activateBeforeTurn;
            activateOnWaiting = true;
        }

        public override void Affect(CreatureAttributes attributes) => attributes.AddFlag(CreatureAttributes.SkipTurn);

        public override void OnDamageTaken(
            CreatureStack? source, ActionBase? action, int value, bool critical, AnimationSequence? sequence) =>
            wakeUp |= builder.awakeOnDamage;
    }
}
