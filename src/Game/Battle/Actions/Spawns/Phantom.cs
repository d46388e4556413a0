namespace Hexbanner;

/// <summary>
/// Copies stacks for an ability or a spell. The copy is translucent, lasts a few turns, can only use its default attack, and
/// leaves no body.
/// </summary>
internal readonly struct Phantom
{
    private const float DeathFade = 0.5f;

    public int turnsToLive { get; init; }
    public float opacity { get; init; }
    public Material? material { get; init; }

    /// <summary>The indicator shown when its time is up.</summary>
    public GameObject? customIndicator { get; init; }

    public string deathSound { get; init; }

    /// <summary>The stack on a tile, if it can be copied. Summoned stacks can't.</summary>
    public static CreatureStack? FindOrigin(FieldTile? tile) =>
        tile != null && tile.creature != null && tile.creature is { isDead: false, isSummoned: false } stack
            ? stack
            : null;

    /// <summary>A random free tile next to a stack that can be copied.</summary>
    public static FieldTile? PickPlace(FieldTile? tile)
    {
        if (FindOrigin(tile) is not { } origin)
            return null;
        var free = new List<FieldTile>();
        foreach (var neighbour in tile!)
            if (neighbour.IsFreeForCreature(origin.creature))
                free.Add(neighbour);
        return free.Count > 0 ? free[BattleScene.current.random.Range(0, free.Count)] : null;
    }

    /// <summary>
    /// Creates a copy, with as many creatures as the leadership allows and never more than the original. The caller fades it in.
    /// </summary>
    public CreatureStack? Create(
        CreatureStack origin, int leadership, BattlePlayerBase? side, FieldTile place, out QvOpacityController? visual)
    {
        visual = null;
        // The creature with its original values, without changes from the battle.
        var kind = CreatureMetadata.Find(origin.creature.metadata.className)!.creature;
        var count = Math.Min(origin.count, Math.Max(1, Summons.CountFor(leadership, kind)));
        var copy = BattleScene.current.InstantiateCreature(kind, side, place, count, SetUp, false, true);
        if (copy == null)
            return null;
        var creature = copy.creature;
        visual = creature.gameObject.AddComponent<QvOpacityController>();
        creature.SetOpacityController(visual);
        creature.opaque.opacity = opacity;
        creature.SetMaterial(material);
        creature.Look(side!.lookLeft);
        return copy;
    }

    private void SetUp(Creature creature)
    {
        var (turns, indicator) = (turnsToLive - 1, customIndicator);
        var body = creature.gameObject;
        body.AddComponent<TtlFeature>(life => (life.turns, life.customIndicator) = (turns, indicator));
        creature.specialActions = [];
        body.AddComponent<RemoveBodyOnCreatureDeath>(death => death.animate = true);
        creature.SetCustomAnimation(creature.deathAnimation, body.AddComponent<OpacityAnimation>(fade =>
        {
            fade.opaque = creature.opaque as Component;
            fade.targetOpacity = 0;
            fade.time = DeathFade;
        }));
        if (deathSound != "")
            creature.SetDeathSound(deathSound);
    }
}
