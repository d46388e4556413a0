/*
 * Offers the tiles that the arena's InfernalPoints object lists for a creature, up to maxPoints.
 * The list is loaded on first use and kept until UpdateState drops it, so repeated CheckTarget
 * calls don't query the arena again.
 */
namespace Hexbanner;

/// <summary>The infernal points of the arena that are free.</summary>
public sealed class ActionTargetingInfernalPoints : ActionTargetingBase
{
    public int maxPoints = 5;
    public Creature? creature;

    private readonly List<FieldTile> _targets = [];
    private InfernalPoints? _points;
    private bool _loaded;

    protected override FieldTileAccent? targetAccent => FieldTileAccent.InfernalPoint;

    public IReadOnlyList<FieldTile> currentTargets
    {
        get
        {
            if (!_loaded)
                LoadTargets();
            return _targets;
        }
    }

    private void LoadTargets()
    {
        // Set even if no points object is found; the empty list then stands until the next
        // UpdateState.
        _loaded = true;
        _targets.Clear();
        if (_points == null)
            _points = FindObjectOfType<InfernalPoints>();
        if (_points != null)
            _points.FillTilesFor(creature, maxPoints, _targets);
    }

    /// <summary>
    /// Only marks the list as stale; the found points object is kept, and the next read refills the
    /// same list.
    /// </summary>
    public override void UpdateState() => _loaded = false;

    public override ActionTargetType GetTargetType() => ActionTargetType.FreeTile;

    public override ActionTargetCheckInfo CheckTarget(FieldTile target) =>
        currentTargets.Contains(target) ? ActionTargetCheckInfo.Action : ActionTargetCheckInfo.None;
}
