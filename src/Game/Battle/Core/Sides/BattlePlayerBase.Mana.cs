namespace Hexbanner;

public partial class BattlePlayerBase
{
    public int maxRunes;

    /// <summary>The side's mana.</summary>
    public int runes;

    // For the battle statistics.
    public int consumedRunes;
    public int spellsAppliedHeal;
    public int startDiamonds;
    public int runesPurchaseCount;
    public List<int> refillMana = [];
    public List<int> refillDiamonds = [];

    protected static readonly Spell[] EmptySpells = [];

    /// <summary>The side's own instances of its hero's spells.</summary>
    public Spell[]? availableSpells;

    public virtual Spell[] GetAvailableSpells() => availableSpells ?? EmptySpells;
    public virtual bool CheckSpellAvailable(Spell spell) => false;
    public virtual Spell? FindSpell(string? name) => null;
    public virtual void ConsumeSpell(Spell spell) { }

    /// <summary>The price of one mana in diamonds. It rises with each purchase.</summary>
    public virtual int GetBuyRuneCost()
    {
        var rules = Player.current.cache.vars;
        var next = runesPurchaseCount + 1;
        if (rules.runeCostProgression != 1)
            return rules.runeCostBase * next;
        var step = Math.Min(26, next);
        return step * step * rules.runeCostBase;
    }

    /// <summary>Returns the amount that was actually added.</summary>
    public virtual int AddRunes(int amount, bool buy, AnimationSequence? animationSequence)
    {
        var added = Math.Min(maxRunes - runes, amount);
        runes += added;
        if (buy)
            runesPurchaseCount++;
        if (side == PlayerSide.Player)
        {
            Player.current.AddRunes(added);
            LocalSave();
        }
        return added;
    }

    /// <summary>Instantiates all spells of the provider, in the order of his spell trees.</summary>
    public static void InstantiateSpells(ISpellProvider? provider, BattlePlayerBase owner, out Spell[] spells)
    {
        var copies = new List<Spell>();
        foreach (var tree in provider?.GetSpellNames() ?? [])
            foreach (var name in tree)
                if (provider!.GetAvailableSpell(name) is { } data
                    && Spell.Instantiate(name, data, owner.transform, owner) is { } spell)
                    copies.Add(spell);
        spells = [.. copies];
    }

    /// <summary>The spell of this name among the side's own.</summary>
    protected Spell? FindOwnSpell(string? name) => Array.Find(GetAvailableSpells(), spell => spell.className == name);

    /// <summary>Assigns the spells to the side and initializes them.</summary>
    protected void BindSpells()
    {
        foreach (var spell in GetAvailableSpells())
        {
            if (spell == null)
                continue;
            spell.SetPlayer(this);
            spell.Initialize();
        }
    }

    /// <summary>Whether the side gains mana in this round. It stops after a certain number of rounds.</summary>
    protected bool gainsMana =>
        BattleScene.current.currentRound is var round and > 1 && round <= spellProvider.GetMaxRuneRecoveryRound();
}
