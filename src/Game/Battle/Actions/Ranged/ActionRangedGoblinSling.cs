/*
 * Redirects the shot from the chosen stack to one of that stack's enemies. FindPossibleTargets
 * refills a shared candidate list on each call; FindHits turns all candidates into hits for
 * display, while ProcessTarget picks one at random and replaces the target, which the inherited
 * Apply then shoots at.
 */
namespace Hexbanner;

/// <summary>Hits a random stack of the lowest creature level among the enemies of the chosen stack.</summary>
public sealed class ActionRangedGoblinSling : ActionRanged
{
    /// <summary>Hit when there is no other candidate.</summary>
    private const string ExtraEnemyName = "CyclopsStone";

    /// <summary>Never hit by the side that has summoned it.</summary>
    private const string IgnoreEnemyName = "DiggerStone";

    /// <summary>
    /// Valid only right after FindPossibleTargets. All entries have the same creature level.
    /// </summary>
    private readonly List<CreatureStack> _possibleTargets = [];

    public override bool IsAvailable() => base.IsAvailable() && HasPossibleTargets();

    public bool HasPossibleTargets() =>
        owner != null && BattleScene.current.aliveCreatures.Exists(stack => BattleScene.IsEnemy(owner, stack));

    public override IEnumerable<ActionHit> FindHits(FieldTile from, FieldTile target)
    {
        if (StackOn(target) is not { } chosen)
            return [];
        var extraEnemy = FindPossibleTargets(chosen);
        // The extra enemy joins only an empty list, so it is a single, certain hit and isRandom
        // stays false.
        if (_possibleTargets.Count == 0 && extraEnemy != null)
            _possibleTargets.Add(extraEnemy);
        var isRandom = _possibleTargets.Count > 1;
        // ConvertAll builds a new list at once, so a later refill of the candidates doesn't change
        // the returned hits.
        return _possibleTargets.ConvertAll(stack => new ActionHit(stack, GetDamageInput(stack.tile)) { isRandom = isRandom });
    }

    public override void ProcessTarget(ref FieldTile? target)
    {
        if (StackOn(target) is not { } chosen)
            return;
        var extraEnemy = FindPossibleTargets(chosen);
        // Without any candidate or extra enemy, the target stays the chosen stack.
        if (_possibleTargets.Count > 0)
            target = _possibleTargets[BattleScene.current.random.Range(0, _possibleTargets.Count)].tile;
        else if (extraEnemy != null)
            target = extraEnemy.tile;
    }

    /// <summary>Fills the list of candidates. Returns the one that is hit when the list is empty.</summary>
    private CreatureStack? FindPossibleTargets(CreatureStack chosen)
    {
        CreatureStack? extraEnemy = null;
        _possibleTargets.Clear();
        foreach (var stack in BattleScene.current.aliveCreatures)
        {
            // Enmity is judged from the chosen stack's side, but the stone's ownership from the
            // side of this action's player.
            if (stack.isDead || !BattleScene.IsEnemy(chosen, stack) || IsOwnStone(stack))
                continue;
            // If several such stones are alive, the last one in the list is returned.
            if (stack.creature.metadata.className == ExtraEnemyName)
                extraEnemy = stack;
            else
                AddIfWeakest(stack);
        }
        return extraEnemy;
    }

    private bool IsOwnStone(CreatureStack stack) =>
        stack.creature.metadata.className == IgnoreEnemyName
        && stack.patron != null && stack.patron.player != null && stack.patron.player == player;

    private void AddIfWeakest(CreatureStack stack)
    {
        // Levels 3, 2, 2, 4 in turn give the lists [3], [2], [2, 2] and [2, 2]: a lower level
        // restarts the list, an equal one joins it and a higher one is skipped.
        var level = stack.creature.metadata.level;
        var lowest = _possibleTargets.Count > 0 ? _possibleTargets[0].creature.metadata.level : level;
        if (level < lowest)
            _possibleTargets.Clear();
        if (level <= lowest)
            _possibleTargets.Add(stack);
    }
}
