/*
 * Brings stacks into the battle, takes them out of it and tells the others when one is damaged.
 * InstantiateCreature builds a stack, registers it with its side, the scene's lists and a tile,
 * and only then has InitializeCreature give it effects. SetCreatureDead and SetCreatureAlive are
 * the scene's half of CreatureStack.Die and Resurrect. A dead stack leaves aliveCreatures but
 * stays in totalCreatures, and its effects are built anew when it returns.
 */
namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>Adds the permanent effects to a stack that enters the battle or is resurrected.</summary>
    public void InitializeCreature(CreatureStack stack)
    {
        // The damage taken is noted before effects change the maximum. With 30 of 40 hit points,
        // 10 are lost; if the effects raise the maximum to 50, the stack ends with 40.
        var lost = stack.GetEffectiveAttributes().maxHitPoints - stack.hitPoints;
        foreach (var side in players)
            if (side != null)
                side.AddCreatureEffects(stack);
        foreach (var feature in stack.creature.GetComponentsInChildren<CreatureFeature>())
            if (feature.CanAffect(stack) && feature.CreateEffect() is { } effect)
                stack.AddEffectToList(effect);
        ScriptRunner.Run(scripts, static (script, entering) => script.InitializeCreatureStack(entering), stack);
        // AddEffectToList doesn't mark the attributes dirty, so without this the next line could
        // still read the maximum from before the effects.
        stack.SetAttributesDirty();
        stack.hitPoints = Math.Max(1, stack.GetEffectiveAttributes().maxHitPoints - lost);
        if (!_indicationVisible)
            stack.HideIndication();
        stack.RefreshEffectIndication();
        RefreshExtraAffected();
    }

    /// <summary>Updates effects that depend on all other stacks, after stacks or sides have changed.</summary>
    public void RefreshExtraAffected()
    {
        // The computed attributes are thrown away; the call matters only for what the effects do
        // besides while they are applied.
        foreach (var stack in totalCreatures)
            if (!stack.isDead && stack.IsInGroup("extraAffected"))
                stack.ApplyEffectsToAttributes(new CreatureAttributes(), CreatureStackEffectType.All);
    }

    public void SetCreatureDead(CreatureStack stack)
    {
        aliveCreatures.Remove(stack);
        // Each effect is cleaned while it is still listed. The list must be empty before the
        // refresh below, which then stops the visuals.
        foreach (var effect in stack.effects.WhileChanging())
            effect.Clean();
        stack.effects.Clear();
        stack.RefreshEffectIndication();
        stack.HideIndication();
    }

    public void SetCreatureAlive(CreatureStack stack)
    {
        InitializeCreature(stack);
        // Both lists are checked to avoid duplicates; SetCreatureDead, for one, doesn't take the
        // stack out of the initiative line.
        if (!aliveCreatures.Contains(stack))
            aliveCreatures.Add(stack);
        if (!initiativeLine.Contains(stack))
            PlaceInLine(stack);
    }

    /// <summary>Summons a stack. The callback receives the new creature before its stack is created.</summary>
    public CreatureStack? InstantiateCreature(
        Creature? creature, BattlePlayerBase? player, FieldTile? tile, int count,
        Action<Creature>? onInstantiateCreature, bool skipTurn, bool phantom)
    {
        // All checks come before anything is created, so a failure leaves no half-registered stack
        // behind.
        if (creature == null)
            return LogFailure("Invalid creature");
        if (player == null)
            return LogFailure("Invalid player");
        if (tile == null || !tile.IsFreeForCreature(creature))
            return LogFailure("Invalid target tile");
        var stack = MakeStack(creature, onInstantiateCreature);
        stack.isPhantom = phantom;
        stack.count = Math.Max(1, count);
        player.AddCreature(stack);
        totalCreatures.Add(stack);
        aliveCreatures.Add(stack);
        field.AssignStackToTile(stack, tile);
        // Needs the side, lists and tile set above: it runs side effects and scripts for the stack
        // and then goes through totalCreatures.
        InitializeCreature(stack);
        if (!skipTurn)
            PlaceInLine(stack);
        return stack;
    }

    private static CreatureStack? LogFailure(string reason)
    {
        Log.Error(reason);
        return null;
    }

    private static CreatureStack MakeStack(Creature template, Action<Creature>? onInstantiateCreature)
    {
        var creature = Instantiate(template);
        creature.gameObject.SetActive(true);
        // Runs on the active copy, so the callback can change this creature without touching the
        // template.
        onInstantiateCreature?.Invoke(creature);
        if (creature.GetComponent<CreatureStackBuilderBase>() is { } builder)
            Destroy(builder);
        var made = new GameObject(creature.metadata.className);
        made.transform.position = creature.transform.position;
        var stack = made.AddComponent<CreatureStack>();
        creature.transform.SetParent(made.transform);
        stack.creature = creature;
        return stack;
    }

    /// <summary>Notifies sides and effects of every damage.</summary>
    public void OnCreatureDamage(
        CreatureStack receiver, ActionBase? action, CreatureStack? dealer, bool critical,
        AnimationSequence? animationSequence)
    {
        // The side comes from the dealer, else from the action, else it is the side whose turn it
        // is. A dealer without a player doesn't fall back to the others; no side is then told of
        // damage dealt.
        var dealing = dealer != null ? dealer.player : action != null ? action.player : currentPlayer;
        if (dealing != null)
            dealing.OnCreatureDamageDealt(dealer, action, receiver, critical, animationSequence);
        if (receiver != null && receiver.player != null)
            receiver.player.OnCreatureDamageTaken(receiver, action, dealer, critical, animationSequence);
        foreach (var stack in aliveCreatures.WhileChanging())
            foreach (var effect in stack.effects.WhileChanging())
                effect.OnGlobalDamage(animationSequence);
    }
}
