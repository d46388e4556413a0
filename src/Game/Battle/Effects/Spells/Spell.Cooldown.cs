/*
 * Derives the remaining wait from the current round and the round of the last cast, so nothing has
 * to be counted down.
 */
namespace Hexbanner;

public abstract partial class Spell
{
    private int? _roundCasted;

    public override bool IsAvailable() =>
        GetCooldownRounds() == 0 && player != null && player.CheckSpellAvailable(this);

    /// <summary>Rounds until the spell can be cast.</summary>
    public int GetCooldownRounds()
    {
        var round = BattleScene.current.currentRound;
        // With cooldown 3, a cast in round 5 leaves 2 in round 6 and 0 from round 8.
        return Math.Max(0, _roundCasted is { } casted ? cooldown + casted - round : initialCooldown - round + 1);
    }

    public override float GetCooldown()
    {
        // The divisor matches the running cooldown, and 0 would divide by zero.
        var whole = _roundCasted is null ? initialCooldown : cooldown;
        return whole == 0 ? 0 : (float)GetCooldownRounds() / whole;
    }
}
