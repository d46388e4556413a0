namespace Hexbanner;

/// <summary>Hands a stack to the side that cast it, until the stack has finished its next turn.</summary>
public sealed class ControlEffect : DescribedEffectBuilder
{
    protected internal override bool hasDescription => base.hasDescription && !string.IsNullOrWhiteSpace(className);

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { indication = CreatureStackEffectIndication.Negative };

    public sealed class Cookie(ControlEffect data) : CumulativeCookie<ControlEffect>(data);

    public sealed class Effect(ControlEffect builder) : BuiltEffect<ControlEffect, Cookie>(builder)
    {
        public override void Affect(CreatureAttributes attributes)
        {
            if (FindController() is { } controller && !IsOverruled())
                target.SetEffectivePlayer(controller);
        }

        /// <summary>The side that applied the effect last, of those that still play.</summary>
        private BattlePlayerBase? FindController()
        {
            for (var i = cookies.Count - 1; i >= 0; i--)
                if (cookies[i].player != null)
                    return cookies[i].player;
            return null;
        }

        /// <summary>
        /// Among several controls the last one decides alone. If each handed the stack over, the change of side
        /// would make some creatures compute their attributes again, and the two would call each other forever.
        /// </summary>
        private bool IsOverruled()
        {
            for (var i = target.effects.Count - 1; i >= 0 && target.effects[i] != this; i--)
                if (target.effects[i] is Effect other && other.FindController() != null)
                    return true;
            return false;
        }

        public override void Deactivate()
        {
            base.Deactivate();
            target.SetEffectivePlayer(null);
        }
    }
}
