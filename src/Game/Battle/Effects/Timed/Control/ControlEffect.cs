namespace Hexbanner;

/// <summary>Gives control of a stack to the casting side, until the stack has finished its next turn.</summary>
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

        /// <summary>The latest side that applied the effect and is still in the battle.</summary>
        private BattlePlayerBase? FindController()
        {
            for (var i = cookies.Count - 1; i >= 0; i--)
                if (cookies[i].player != null)
                    return cookies[i].player;
            return null;
        }

        /// <summary>
        /// Of several control effects only the last one is active. If each of them changed the side, some creatures would
        /// recompute their attributes each time, and the effects would call each other endlessly.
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
