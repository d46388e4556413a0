/*
 * Sets the CantMove flag on a stack for a counted number of turns. The immunity of soaring
 * creatures is tested twice: in CanAffect for the target, and in Affect each time attributes are
 * computed.
 */
namespace Hexbanner;

/// <summary>Prevents a stack from moving. Floating creatures are immune.</summary>
public sealed class FreezeEffect : DescribedEffectBuilder
{
    public const string Id = "Freeze";

    public int turns = 1;
    public bool activateBeforeTurn;

    protected internal override string defaultId => Id;

    /// <summary>
    /// A missing stack is refused too. The test uses effective attributes, so the flag counts even
    /// if another effect gave it.
    /// </summary>
    public override bool CanAffect(CreatureStack? stack) =>
        stack != null && !stack.GetEffectiveAttributes().Has(CreatureAttributes.Soaring);

    public override CreatureStackEffect CreateEffect() =>
        new Effect(this) { flags = CreatureStackEffectFlags.CantMove };

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { indication = CreatureStackEffectIndication.Negative };

    public sealed class Cookie(FreezeEffect data) : CountingCookie<FreezeEffect>(data, data.turns)
    {
        /// <summary>Only freezes without a name are merged: those with their own names are added up.</summary>
        public override string id => Id;
    }

    public sealed class Effect : BuiltEffect<FreezeEffect, Cookie>
    {
        public Effect(FreezeEffect builder) : base(builder)
        {
            activateBeforeTurn = builder.activateBeforeTurn;
            activateOnWaiting = true;
        }

        public override void Affect(CreatureAttributes attributes)
        {
            // The stack may gain the Soaring flag while it is already frozen, so the flag is
            // tested again here.
            if (!attributes.Has(CreatureAttributes.Soaring))
                attributes.AddFlag(CreatureAttributes.CantMove);
        }
    }
}
