namespace Hexbanner;

// Finds abilities that the AI never uses, because none of its rules evaluates them.
public partial class AILogicState
{
    /// <summary>Abilities that only players use.</summary>
    private static readonly string[] _leftToPlayers = ["BanditStash", "CookChicken"];

    [Check("ai")]
    private static IEnumerable<string> FindUnused()
    {
        foreach (var creature in CreatureMetadata.EnsurePalette())
            foreach (var ability in creature.creature.specialActions ?? [])
                if (ability != null && !HasRule(ability) && !_leftToPlayers.Contains(ability.className))
                    yield return $"{creature.name}: the AI never uses {ability.className}. "
                        + "It needs a rule in src/Game/Battle/Ai/Rules, whose parameter has the class of the ability.";
    }

    private static bool HasRule(ActionBase action) =>
        action is ActionDummy or ActionHeal or ActionRanged or ActionMelee
        || (_rules.TryGetValue(action.className, out var rule) && rule.Fits(action));
}
