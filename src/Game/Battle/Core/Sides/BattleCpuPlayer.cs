/*
 * Keeps mana and spell use for an AI side entirely within the battle: nothing here reads or writes
 * the saved player. Configure fills the mana and creates the spells that Initialize later binds.
 * StartNewTurn then allows one spell per round, until ConsumeSpell or SkipSpell withdraws it.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>A side controlled by the AI. Its mana belongs to no player, and it starts with the full amount.</summary>
public partial class BattleCpuPlayer : BattlePlayerBase
{
    protected BattleStateBase? _aiState;
    protected bool _spellsAvailable;

    public override bool isSpecialButtonAvailable => _spellsAvailable;

    public void Setup(IPlayerProvider? provider, BattleStateBase? aiState) => (player, _aiState) = (provider, aiState);

    public override void Configure()
    {
        if (spellProvider is not null)
            maxRunes = runes = spellProvider.GetMaxRunes();
        InstantiateSpells(spellProvider, this, out var spells);
        availableSpells = spells;
    }

    public override void Initialize(SpellsButton? specialButton) => BindSpells();

    /// <summary>
    /// A state passed to Setup takes precedence; requireAi makes no difference, since the fallback
    /// is the AI as well.
    /// </summary>
    public override BattleStateBase GetDecisionState(BattleScene scene, CreatureStack stack, bool requireAi) =>
        _aiState ?? AILogicState.instance;

    public override IEnumerator? StartNewTurn()
    {
        _spellsAvailable = true;
        if (gainsMana)
            AddRunes(1);
        return null;
    }

    /// <summary>
    /// Capped at the maximum: with 9 of 10 mana, an amount of 3 adds 1.
    /// </summary>
    public void AddRunes(int amount) => runes += Math.Min(maxRunes - runes, amount);

    /// <summary>Prevents spells in this round.</summary>
    public void SkipSpell() => _spellsAvailable = false;

    public override bool CheckSpellAvailable(Spell spell) => _spellsAvailable && runes >= spell.runeCost;
    public override Spell? FindSpell(string? name) => FindOwnSpell(name);

    public override void ConsumeSpell(Spell spell)
    {
        runes = Math.Max(0, runes - spell.runeCost);
        _spellsAvailable = false;
    }
}
