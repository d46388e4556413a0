/*
 * Connects a battle side with the saved data of the local player. Configure copies the mana into
 * the side and creates the spells, so it has to run before Initialize, which checks and binds
 * them. During battle, mana changes go to the side's copy and, if the side's role is Player, to
 * the saved player too. OnWin finally gives back part of the mana.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>A side controlled by the player of this device, with the player's hero and mana.</summary>
public partial class BattlePlayer : BattlePlayerBase
{
    public int startRunes;
    public int runesSpent;

    /// <summary>One spell can be cast in each round.</summary>
    protected bool _spellsAvailable;

    protected bool _hasSpells;
    protected SpellsButton? _specialButton;

    public BattlePlayer() => player = Player.current;

    /// <summary>Replaces the player whose data the side uses.</summary>
    public void SetPlayerProvider(IPlayerProvider? provider) => player = provider;

    /// <summary>
    /// Determined once in Initialize; spells added later don't make the button appear.
    /// </summary>
    public override bool hasSpecialButton => _hasSpells;
    public override bool isSpecialButtonAvailable => _spellsAvailable;
    public override bool isAiBattleSupported => side == PlayerSide.Player;
    public override int GetPreset() => Player.current.currentEquipPreset;

    public override void Configure()
    {
        // Mana comes from Player.current even after SetPlayerProvider, which affects the spells
        // but not this amount. A stock of 12 with a maximum of 10 starts the battle with 10.
        maxRunes = PlayerExtensions.GetMaxRunes(Player.current);
        runes = startRunes = Math.Min(Player.current.runes, maxRunes);
        consumedRunes = 0;
        spellsAppliedHeal = 0;
        InstantiateSpells(spellProvider, this, out var spells);
        availableSpells = spells;
    }

    public override void Initialize(SpellsButton? specialButton)
    {
        _specialButton = specialButton;
        _hasSpells = GetAvailableSpells().Length > 0;
        BindSpells();
    }

    /// <summary>
    /// Being an iterator, it does nothing until the caller advances it, so spells become available
    /// only then.
    /// </summary>
    public override IEnumerator StartNewTurn()
    {
        _spellsAvailable = true;
        if (!gainsMana)
            yield break;
        var sequence = AnimationSequence.Acquire();
        AddRunes(1, false, sequence);
        yield return Utilities.WaitForAnimationAndRelease(sequence);
    }

    public override bool CheckSpellAvailable(Spell spell) => _spellsAvailable && runes >= spell.runeCost;
    public override Spell? FindSpell(string? name) => FindOwnSpell(name);

    public override void ConsumeSpell(Spell spell)
    {
        var cost = spell.runeCost;
        runesSpent += cost;
        runes = Math.Max(0, runes - cost);
        _spellsAvailable = false;
        // Other roles pay only from the side's copy; the saved mana stays untouched.
        if (side != PlayerSide.Player)
            return;
        Player.current.SpendRunes(cost);
        LocalSave();
    }

    /// <summary>
    /// The base method caps, stores and saves first, so the animation gets the amount really added.
    /// </summary>
    public override int AddRunes(int amount, bool buy, AnimationSequence? animationSequence) =>
        AnimateAddRunes(base.AddRunes(amount, buy, animationSequence), this, _specialButton, animationSequence);

    public override IEnumerator? OnWin(BattleScene scene, BattlePlayerBase? winner)
    {
        // The winner isn't checked here, as the transfer itself consults BattleResult.
        if (side == PlayerSide.Player)
            TransferRunesToPlayer();
        return null;
    }

    /// <summary>After a victory the hero regains part of his mana; with a blessing all of it, even after a defeat.</summary>
    public static void TransferRunesToPlayer()
    {
        var owner = Player.current;
        var missing = PlayerExtensions.GetMaxRunes(owner) - owner.runes;
        if (!owner.blessing.GetBonusAvailable(BlessBonusType.RunesRestore, -1))
        {
            var learned = BattleResult.win ? Math.Max(0, PlayerExtensions.GetLearnedSpellCount(owner)) : 0;
            // With 7 missing, 5 learned spells and a factor of 0.5, 2.5 is rounded up to 3 mana.
            // After a defeat learned is 0, so nothing is added.
            missing = Math.Min(missing, (int)MathF.Ceiling(owner.cache.vars.freeManaAfterWin * learned));
        }
        owner.AddRunes(missing);
    }
}
