/*
 * Adds one point of initiative to its own stack for each other living stack of the "animals" group
 * on its side, counted afresh whenever Affect runs.
 */
namespace Hexbanner;

/// <summary>Higher initiative for every other stack of animals on its side.</summary>
public sealed class InitiativeFeatureAnimal : CreatureFeature
{
    public int maxInitiativeBonus = 3;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(InitiativeFeatureAnimal data) : HighlightedFeatureEffect<InitiativeFeatureAnimal>(data)
    {
        public override void Affect(CreatureAttributes attributes)
        {
            var animals = 0;
            foreach (var stack in BattleScene.current.totalCreatures)
                if (stack != target && !stack.isDead && stack.IsInGroup("animals") && stack.IsOnSideOf(target))
                    animals++;
            // With the default cap of 3, two other stacks add 2 and five add 3.
            if (animals > 0)
                attributes.initiative += Math.Min(animals, data.maxInitiativeBonus);
        }
    }
}
