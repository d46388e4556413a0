namespace Hexbanner;

public abstract partial class Spell
{
    private const string CooldownIcon = "clock_buttons";

    private int? _roundCasted;

    /// <summary>The mana cost of the next cast.</summary>
    public int runeCost => isHeroAbility ? 0 : priceInRunes;

    private int priceInRunes => baseCost + timesCasted * overheat;

    public override bool IsAvailable() =>
        GetCooldownRounds() == 0 && player != null && player.CheckSpellAvailable(this);

    /// <summary>The number of rounds until the spell is available again.</summary>
    public int GetCooldownRounds()
    {
        var round = BattleScene.current.currentRound;
        return Math.Max(0, _roundCasted is { } casted ? cooldown + casted - round : initialCooldown - round + 1);
    }

    public override float GetCooldown()
    {
        var whole = _roundCasted is null ? initialCooldown : cooldown;
        return whole == 0 ? 0 : (float)GetCooldownRounds() / whole;
    }

    /// <summary>
    /// The number on the spell's button: the mana cost, or with an icon the cooldown of a hero's ability in rounds.
    /// </summary>
    public void GetCostInfoDisplay(IPlayerProvider? playerProvider, out int cost, out string? icon)
    {
        icon = CooldownIcon;
        if (isHeroAbility)
            cost = GetCooldownRounds();
        else if (FindHeroAbility(playerProvider) is { } ability && ability.id == className)
            cost = ability.cooldown;
        else
        {
            cost = priceInRunes;
            icon = null;
        }
    }
}
