/*
 * Takes a stack from life to death and back. Die marks it dead, asks its effects, has the scene
 * remove it, leaves the body on the tile and starts the fall. The consequences wait in DoDeath
 * until the fall is over, and a Death record carries the circumstances and the effects' answers
 * there. Resurrect undoes these steps and relies on the stack still knowing its tile.
 */
using System.Collections;

namespace Hexbanner;

public sealed partial class CreatureStack
{
    /// <summary>The circumstances of a death, as modified by the stack's effects.</summary>
    private sealed record Death(ActionBase? action, CreatureStack? killer, BattlePlayerBase? killerPlayer)
    {
        /// <summary>An effect prevents all consequences.</summary>
        public bool isPrevented;

        /// <summary>
        /// Stays null until an effect supplies a handler.
        /// </summary>
        public List<AfterDeathHandler>? handlers;
    }

    public void Die(
        AnimationSequence? animationSequence, ActionBase? killerAction, CreatureStack? killer,
        BattlePlayerBase? killerPlayer, ActionDamageFlags flags)
    {
        // The flag is set below before anything is notified, so a reaction that kills the stack
        // again ends here.
        if (isDead)
            return;
        var scene = BattleScene.current;
        if (scene.ui != null && scene.ui.isHelpRunning)
            scene.ui.StopHelpLogic();
        count = 0;
        hitPoints = 0;
        isDead = true;
        diedOfMagic = killerAction is Spell || flags.HasFlag(ActionDamageFlags.DamageFromPlayerSpell);
        if (player != null)
            player.aliveArmy.Remove(this);
        var death = new Death(killerAction, killer, killerPlayer);
        // Must come before SetCreatureDead, which cleans and clears the effects that are asked
        // here.
        NotifyEffects(death, animationSequence);
        scene.SetCreatureDead(this);
        LeaveCorpse();
        PlayDeath(death, animationSequence);
        // The dead stack is no longer in this list. The others are told at once, even if an effect
        // prevented the consequences, and often before DoDeath has run.
        foreach (var stack in scene.aliveCreatures.WhileChanging())
            foreach (var effect in stack.effects.WhileChanging())
                effect.OnGlobalDeath(this, killer, killerAction, animationSequence);
        scene.SendBattleStats();
    }

    private void NotifyEffects(Death death, AnimationSequence? sequence)
    {
        foreach (var effect in effects.WhileChanging())
        {
            effect.OnDeath(death.killer, death.action, sequence, out var prevents, out var handler);
            // One veto is enough and can't be taken back. Later effects are still asked, but their
            // handlers are dropped, as is that of the vetoing effect; DoDeath skips those
            // collected earlier.
            death.isPrevented |= prevents;
            if (handler is not null && !death.isPrevented)
                (death.handlers ??= []).Add(handler);
        }
    }

    private void LeaveCorpse()
    {
        if (indication != null)
            HideParts(indication);
        if (tile == null)
            return;
        // The tile is freed only if this stack still holds it. The stack's own tile field is kept,
        // since Resurrect needs it.
        if (tile.creature == this)
            tile.creature = null;
        tile.AddDeadCreature(this);
    }

    private void PlayDeath(Death death, AnimationSequence? sequence)
    {
        var fall = creature.SetDead(true);
        if (sequence is not null)
        {
            // Within a sequence, DoDeath runs when this added animation finishes. Without one, a
            // coroutine waits for the fall, and with no fall either, the consequences follow at
            // once.
            var last = new DeathQueueAnimation();
            sequence.Monitor(fall);
            sequence.Monitor(last);
            sequence.Finished(last, (watched, _) => DoDeath(death, watched));
        }
        else if (fall is not null)
            StartCoroutine(FinishDeathAfter(fall, death));
        else
            DoDeath(death, null);
    }

    private IEnumerator FinishDeathAfter(IAnimation fall, Death death)
    {
        while (!fall.isFinished)
            yield return null;
        DoDeath(death, null);
    }

    /// <summary>The consequences of the death: the creature's own scripts, and the reactions of other stacks.</summary>
    private void DoDeath(Death death, AnimationSequence? sequence)
    {
        // The creature's scripts run even after an effect's veto, and can veto too. Either veto
        // stops the handlers and the scene's scripts.
        creature.RunDeathScripts(sequence, death.killer, death.killerPlayer, out var isPrevented);
        if (isPrevented || death.isPrevented)
            return;
        foreach (var handler in death.handlers ?? [])
            handler(this);
        foreach (var script in BattleScene.current.scripts)
            script.OnCreatureAfterDeath(this, death.killer, death.action, sequence);
    }

    /// <summary>Resurrects the stack on its own tile. False when it is alive or the tile is occupied.</summary>
    public bool Resurrect(int newCount)
    {
        // Passes null, because the tile treats its own bodies as belonging there.
        if (!isDead || newCount <= 0 || tile == null || !tile.IsFreeFor(null))
            return false;
        var scene = BattleScene.current;
        isDead = false;
        diedOfMagic = false;
        tile.RemoveDeadCreature(this);
        scene.field.AssignStackToTile(this, tile);
        if (player != null)
            player.aliveArmy.Add(this);
        // Count and hit points are set only afterwards, because InitializeCreature works from the
        // 0 hit points of the dead stack. If effects raise the maximum from 40 to 50, it leaves
        // 10, and the next line makes that 50.
        scene.SetCreatureAlive(this);
        (count, hitPoints) = (newCount, GetEffectiveAttributes().maxHitPoints);
        creature.LookDefault();
        ShowCreatureInfo();
        creature.SetAlive();
        return true;
    }
}
