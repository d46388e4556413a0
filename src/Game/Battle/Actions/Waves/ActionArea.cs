/*
 * Turns the pattern around the target into a list of tiles, and plays an animation run that
 * applies the action to each of them. Logic keeps the order: start, find the tiles, animate,
 * apply, finish. FindHits lists the hits without dealing them, and shares FindTiles and Affects
 * with the real action, so a change to either reaches both.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Hits a fixed pattern of tiles.</summary>
public sealed class ActionArea : LegacyCreatureAction
{
    /// <summary>The pattern isn't rotated with the direction of the attack.</summary>
    public ActionAreaOffset[]? tiles;

    public ActionDamage damage;
    public ActionEffect[]? effects;

    /// <summary>Which stacks within the pattern are hit.</summary>
    public ActionTargetType affectedTargets;

    /// <summary>The animation event that starts the animations of the single tiles.</summary>
    public string perTargetAnimationTrigger = "";

    public AnimationBase? perTargetAnimation;

    public override ActionDamage GetDamageDisplayInfo() => damage;

    public override DamageInput GetDamageInput(FieldTile target) => damage.CreateDamageInput(Fix64.One);

    public override IEnumerator Logic(FieldTile? target)
    {
        StartAction(target);
        var hitTiles = FindTiles(target!);
        var run = new MultiTargetRun(this, hitTiles, perTargetAnimation, perTargetAnimationTrigger);
        PreAnimate(target);
        yield return run.Play((index, _) =>
        {
            // The index counts the tiles found, not the offsets of the pattern, which can be more.
            run.applied[index] = true;
            TryApply(hitTiles[index]);
        });
        FinishAction();
    }

    public override IEnumerable<ActionHit> FindHits(FieldTile from, FieldTile target) =>
        FindTiles(target).Select(StackOn).OfType<CreatureStack>().Where(Affects)
            .Select(stack => new ActionHit(stack, GetDamageInput(target)));

    private List<FieldTile> FindTiles(FieldTile target)
    {
        var found = new List<FieldTile>();
        // Offsets without a tile on the field are skipped, so 7 offsets near an edge may give 5
        // tiles. The target tile itself is included only if the pattern has the offset 0, 0.
        foreach (var offset in tiles ?? [])
            if (target.field.GetTileAtIndex(target.index + new IntVector2(offset.x, offset.y)) is { } tile)
                found.Add(tile);
        return found;
    }

    public override void Apply(FieldTile? target)
    {
        // The stack is looked up when the hit lands, so a tile that has emptied since the start is
        // passed over.
        if (StackOn(target) is not { } stack || !Affects(stack))
            return;
        Hit(stack, damage, Fix64.One);
        AddEffects(stack, effects);
    }

    /// <summary>
    /// Without a player, sides can't be told apart, so Enemy and Ally both accept any stack. Values
    /// not named here do so too.
    /// </summary>
    private bool Affects(CreatureStack stack) => affectedTargets switch
    {
        ActionTargetType.None => false,
        ActionTargetType.Enemy => player == null || BattleScene.IsEnemy(owner, player, stack, null),
        ActionTargetType.Ally => player == null || BattleScene.IsAlly(owner, player, stack, null),
        _ => true,
    };
}
