namespace Hexbanner;

// Chooses the hero's spell. The rules for single spells are in the folder "Rules".
public partial class AILogicState
{
    private readonly List<PossibleAction> _possibleSpells = [];

    /// <summary>
    /// Evaluates all spells of the side and adds a random one by weight. If its runes don't suffice, the side casts nothing in
    /// this round to save them.
    /// </summary>
    private void DecideSpell(BattleCpuPlayer player, FieldTile? mainTarget)
    {
        if (!player.isSpecialButtonAvailable || isBerserk)
            return;
        _possibleSpells.Clear();
        foreach (var spell in player.GetAvailableSpells())
        {
            if (spell == null || (spell.isHeroAbility && spell.GetCooldownRounds() > 0))
                continue;
            var choice = new SpecialChoice(mainTarget);
            if (TryRule(spell, ref choice) && choice.target != null && spell.CanTarget(choice.target, false))
                AddSpell(spell, choice);
        }
        if (_possibleSpells.Count == 0)
            return;
        var chosen = GetRandomSpell();
        if (((Spell)chosen.action!).runeCost <= player.runes)
            _possibleActions.Add(chosen);
        else
            player.SkipSpell();
    }

    private void AddSpell(Spell spell, in SpecialChoice choice) => _possibleSpells.Add(new()
    {
        special = PossibleActionSpecial.Spell,
        target = choice.target,
        action = spell,
        memorize = choice.memorize,
        priority = choice.actionPriority,
    });

    private PossibleAction GetRandomSpell() => Pick(_possibleSpells);
}
