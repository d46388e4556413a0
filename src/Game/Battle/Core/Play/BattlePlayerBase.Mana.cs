namespace Hexbanner;

public partial class BattlePlayerBase
{
    public int maxRunes;

    /// <summary>The side's mana.</summary>
    public int runes;

    // For the statistics of the battle.
    public int consumedRunes;
    public int spellsAppliedHeal;
    public int startDiamonds;
    public int runesPurchaseCount;
    public List<int> refillMana = [];
    public List<int> refillDiamonds = [];

    protected static readonly Spell[] EmptySpells = [];

    /// <summary>The side's own copies of its hero's spells.</summary>
    public Spell[]? availableSpells;

    public virtual Spell[] GetAvailableSpells() => availableSpells ?? EmptySpells;
    public virtual bool CheckSpellAvailable(Spell spell) => false;
    public virtual Spell? FindSpell(string? name) => null;
    public virtual void ConsumeSpell(Spell spell) { }

    /// <summary>The price in diamonds of one mana.</summary>
    public virtual int GetBuyRuneCost() => throw new NotImplementedException();

    /// <summary>Returns the mana that was really added.</summary>
    public virtual int AddRunes(int amount, bool buy, AnimationSequence? animationSequence) =>
        throw new NotImplementedException();

    public static void InstantiateSpells(ISpellProvider? provider, BattlePlayerBase owner, out Spell[] spells) =>
        throw new NotImplementedException();
}
