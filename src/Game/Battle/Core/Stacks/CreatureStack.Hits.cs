/*
 * Carries a hit from its calculation to the stack's new state or its death. TakeActionDamage rolls
 * a value, lets effects change it and passes it to ApplyHit; TakeRawDamage starts from a fixed
 * value and does the rest itself. Both take a Health snapshot first and work out losses from it,
 * because scripts and effects called on the way may change the stack. Both end in LoseHealth,
 * which writes the new count and hit points, or in Die. The steps run in a fixed order, since
 * callbacks can see how far the stack has changed.
 */
namespace Hexbanner;

// What happens to a stack that takes damage.
public sealed partial class CreatureStack
{
    /// <summary>The hit points of a stack at one moment. Callbacks may change the stack while damage is dealt.</summary>
    private readonly record struct Health(int top, int count, int whole)
    {
        /// <summary>
        /// Only the top creature can be wounded, so with top 3, count 4 and whole 10 the total is 3
        /// + 30 = 33.
        /// </summary>
        public int total => top + whole * (count - 1);

        /// <summary>
        /// Needs damage below the total; callers handle a lethal hit before they get here.
        /// </summary>
        public Health Without(int damage)
        {
            // Rounds up, so a wounded creature still counts. With 33 points and 15 damage, 18 are
            // left: 17 / 10 + 1 = 2 survivors, the top one with 18 - 10 = 8. Exactly 20 left gives
            // 2 survivors with a full top, not 3.
            var left = total - damage;
            // The limit matters when the top creature has more than the maximum: top 15, count 1,
            // whole 10 and 2 damage leave 13, which would otherwise make two creatures out of one.
            var survivors = Math.Min((left - 1) / whole + 1, count);
            return this with { top = left - whole * (survivors - 1), count = survivors };
        }
    }

    /// <summary>The source of a damage, and the sequence that waits for its animations.</summary>
    private readonly record struct Hit(CreatureStack? attacker, ActionBase? action, AnimationSequence? sequence)
    {
        public bool critical { get; init; }

        /// <summary>Shown like a critical hit, but isn't one.</summary>
        public bool isRaw { get; init; }

        /// <summary>
        /// Only for the display of lost health; callbacks receive the critical flag itself.
        /// </summary>
        public bool isShownCritical => critical || isRaw;
        /// <summary>
        /// Taken from the action, not from the attacker, so it is null for damage without an
        /// action.
        /// </summary>
        public BattlePlayerBase? player => action != null ? action.player : null;
    }

    /// <summary>
    /// Each read builds a new copy from the current fields. Keep one in a local variable where the
    /// state before a hit is needed.
    /// </summary>
    private Health health
    {
        get
        {
            // Computed first, because new attributes may change the hit points.
            var whole = GetEffectiveAttributes().maxHitPoints;
            return new Health(hitPoints, count, whole);
        }
    }

    /// <summary>The number of creatures that this damage would kill.</summary>
    public int CountLosses(int damage) => damage >= totalHitPoints ? count : count - health.Without(damage).count;

    /// <summary>Takes a hit from a whole stack. Returns the damage dealt.</summary>
    public int TakeActionDamage(
        CreatureStack? attacker, ActionBase? action, ActionDamage damage, Fix64 factor,
        AnimationSequence? animationSequence) =>
        TakeActionDamage(
            attacker, attacker != null ? Math.Max(1, attacker.count) : 1, action, damage, factor, animationSequence);

    /// <summary>
    /// Combines the action's damage and the factor into the input that the calculation works on.
    /// </summary>
    public int TakeActionDamage(
        CreatureStack? attacker, int attackerCount, ActionBase? action, ActionDamage damage, Fix64 factor,
        AnimationSequence? animationSequence) =>
        TakeActionDamage(attacker, attackerCount, action, damage.CreateDamageInput(factor), animationSequence);

    /// <summary>
    /// The count is separate from the attacker, so a caller can let a number of creatures strike
    /// that differs from the stack's size.
    /// </summary>
    public int TakeActionDamage(
        CreatureStack? attacker, int attackerCount, ActionBase? action, in DamageInput damage, AnimationSequence? animationSequence)
    {
        // A dead stack leaves before anything is reported, counted or called back.
        if (isDead)
            return 0;
        // Must precede the calculation, whose effects get access to this stack.
        var before = health;
        var report = DamageReport.Begin("damage", this, attacker, action);
        var roll = CalculateDamageValueWithEffects(attacker, attackerCount, action, damage, report);
        report?.AddRoll(roll.value, roll.critical);
        var value = roll.value;
        // Effects see only a positive roll; they may still bring it down to zero.
        if (value > 0)
        {
            value = ProcessDamageValueEffects(value, this, attacker, action, roll.critical, roll.type);
            report?.AddValue(value);
        }
        // Written before the early return, so a hit that came to nothing is reported too.
        report?.Write();
        // Such a hit isn't counted, runs no scripts and notifies no effects.
        if (value <= 0)
            return 0;
        var hit = new Hit(attacker, action, animationSequence) { critical = roll.critical };
        // Overkill is cut off: 50 damage to a stack with 33 points goes on as 33, which equals the
        // total and so means death.
        return ApplyHit(hit, before, Math.Min(value, before.total), roll.flags);
    }

    /// <summary>
    /// Expects a positive value, already limited to the snapshot's total. Returns it as the scripts
    /// leave it.
    /// </summary>
    private int ApplyHit(in Hit hit, Health before, int value, ActionDamageFlags flags)
    {
        CountHit(hit.attacker);
        var survives = true;
        // Scripts may change the value and may also clear the survival flag, which kills the stack
        // however small the value is.
        creature.RunTakeDamageScripts(
            hit.sequence, hit.attacker, hit.action, hit.player, ref value, ref survives);
        // Limited again because the scripts may have changed the value: 40 against 33 points adds
        // 33, a negative value adds nothing.
        totalDamaged += Math.Max(0, Math.Min(value, before.total));
        BattleScene.current.ShowDamageNumber(this, value, hit.critical);
        // Comes before the loss, so the stack's own effects still find the old count and hit
        // points.
        NotifyOwnEffects(hit, value);
        if (survives && value < before.total)
            LoseHealth(hit, before, value, true);
        else
            Die(hit.sequence, hit.action, hit.attacker, hit.player, flags);
        // The scene and the attacker's effects come after the loss or death, and see its result.
        BattleScene.current.OnCreatureDamage(this, hit.action, hit.attacker, hit.critical, hit.sequence);
        NotifyAttackersEffects(hit, value);
        return value;
    }

    private void NotifyOwnEffects(in Hit hit, int value)
    {
        foreach (var effect in effects.WhileChanging())
            effect.OnDamageTaken(hit.attacker, hit.action, value, hit.critical, hit.sequence);
    }

    private void NotifyAttackersEffects(in Hit hit, int value)
    {
        if (hit.attacker == null)
            return;
        foreach (var effect in hit.attacker.effects.WhileChanging())
            effect.OnDamageDealt(hit.action, this, value, hit.critical, hit.sequence);
    }

    /// <summary>Hits in the same or in consecutive rounds are counted together.</summary>
    private void CountHit(CreatureStack? attacker)
    {
        // Damage without an attacker leaves both the counter and the remembered round as they are.
        if (attacker == null)
            return;
        var round = BattleScene.current.currentRound;
        // After a hit in round 3, one in round 3 or 4 raises the counter; one in round 5 finds 3 +
        // 1 < 5 and starts again at 1.
        consequentDamagesTaken = lastRoundDamaged + 1 < round ? 1 : consequentDamagesTaken + 1;
        lastRoundDamaged = round;
    }

    /// <summary>The stack survives with reduced hit points.</summary>
    private void LoseHealth(in Hit hit, Health before, int value, bool animate)
    {
        // An effect may have reacted to the hit with something that killed its own stack.
        if (isDead)
            return;
        var scene = BattleScene.current;
        // Both callers have checked that the value is below the total, as Without requires.
        var after = before.Without(value);
        if (after.count == before.count)
            scene.ShowDamage(this, before.top, after.top, hit.isShownCritical, hit.sequence);
        else
        {
            scene.ShowDamageAndDead(
                this, before.top, after.top, before.count, after.count, hit.isShownCritical, hit.sequence);
            scene.SendBattleStats();
        }
        // Set before the plate is refreshed, because it reads its numbers from this stack.
        count = after.count;
        hitPoints = after.top;
        ShowCreatureInfo();
        // Only the flinch is optional; the numbers and the plate are already up to date.
        if (!animate)
            return;
        var flinch = creature.SetDamaged();
        hit.sequence?.Monitor(flinch);
    }

    /// <summary>A fixed loss of hit points: burning, traps, the cost of an ability.</summary>
    public void TakeRawDamage(
        CreatureStack? attacker, ActionBase? action, int value, bool runScripts, bool animateCreature,
        AnimationSequence? animationSequence, GameObject? customIndicator = null)
    {
        // Zero and negative values are ignored, as is any loss of a stack that is already dead.
        if (value < 1 || isDead)
            return;
        var report = DamageReport.Begin("damageRaw", this, attacker, action);
        // Reports the value asked for, before it is limited to what the stack has left.
        report?.AddRaw(value);
        var before = health;
        value = Math.Min(value, before.total);
        var hit = new Hit(attacker, action, animationSequence) { isRaw = true };
        CountHit(attacker);
        var survives = true;
        if (runScripts)
            creature.RunTakeDamageScripts(animationSequence, attacker, action, hit.player, ref value, ref survives);
        BattleScene.ShowDamageNumber(
            this, value, customIndicator != null ? customIndicator : BattleScene.current.rawDamageIndicatorPrototype);
        // Keeps a script's decision to kill, and adds death by a value that reaches the total.
        survives &= value < before.total;
        // Comes after the scripts, so the losses match the final value. Without is evaluated only
        // for a survivor, where the damage is below the total.
        report?.AddLosses(survives ? before.count - before.Without(value).count : before.count, !survives);
        report?.Write();
        if (survives)
            LoseHealth(hit, before, value, animateCreature);
        else
            Die(animationSequence, action, attacker, hit.player, ActionDamageFlags.None);
        // Reported as not critical, although the loss of health was shown like a critical hit.
        BattleScene.current.OnCreatureDamage(this, action, attacker, false, animationSequence);
        NotifyAttackersEffects(hit, value);
        // Here the stack's own effects come last and find the health already reduced, unlike in
        // ApplyHit.
        NotifyOwnEffects(hit, value);
    }
}
