namespace Hexbanner;

/// <summary>Deals more damage the longer the charge was. An object on the way stops it.</summary>
public sealed class ActionTargetedChampion : ActionTargetedBarbarian
{
    /// <summary>The additional damage for each tile beyond the first.</summary>
    public float increasedDamage;

    private bool _shouldStop;

    /// <summary>The charge is aimed at a stack, not at an empty tile.</summary>
    private bool _needAttack;

    /// <summary>The tile that was originally chosen.</summary>
    private FieldTile? _initialTile;

    public override bool isTouchAttack => true;
    protected override bool isStopped => _shouldStop;
    protected override bool canStrike => _needAttack;
    protected override FieldTile? animationTarget => _initialTile;

    public override DamageInput GetDamageInput(FieldTile target) =>
        damage.CreateDamageInput(GetRunFactor(GetRun(target)));

    /// <summary>A charge to an empty tile hits no stack.</summary>
    public override IEnumerable<ActionHit> FindHits(FieldTile from, FieldTile target) =>
        StackOn(target) is null || IsStoppedBefore(target) ? [] : base.FindHits(from, target);

    /// <summary>A preview mustn't reveal the enemy's traps.</summary>
    private bool IsStoppedBefore(FieldTile? target) =>
        TryGetStoppableTile(ref target) && target!.GetActivatable() is not { isSecret: true };

    private Fix64 GetRunFactor(int run) => Fix64.One + (run - 1) * Utilities.ToFix64(increasedDamage);

    protected override Fix64 GetFactor(int step, int run) => GetRunFactor(run);

    public override FieldTile? TileCorrection(FieldTile? target)
    {
        TryGetStoppableTile(ref target);
        return target;
    }

    public override void ProcessTarget(ref FieldTile? target)
    {
        _initialTile = target;
        _shouldStop = TryGetStoppableTile(ref target);
        _needAttack = StackOn(target) is not null;
        base.ProcessTarget(ref target);
    }

    /// <summary>Replaces the target with the first tile on the way where an object stops the charge.</summary>
    private bool TryGetStoppableTile(ref FieldTile? target)
    {
        var direction = GetDirection(target);
        if (direction < 0)
            return false;
        var run = GetRun(target!);
        var tile = requiredOwner.tile;
        for (var i = 0; i < run; i++)
        {
            if (tile.field.GetTileAtIndex(tile.index + Utilities.Directions[direction]) is not { } next)
                return false;
            tile = next;
            if (tile.creature != null || !HasObstruction(tile))
                continue;
            target = tile;
            return true;
        }
        return false;
    }

    private static bool HasObstruction(FieldTile tile)
    {
        foreach (var placeable in tile.placeables)
            if (placeable is Activatable { ignoreAbility: false })
                return true;
        return false;
    }
}
