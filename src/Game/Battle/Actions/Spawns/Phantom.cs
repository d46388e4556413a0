namespace Hexbanner;

/// <summary>
/// How an ability or a spell copies stacks: translucent, for a few turns, able only to strike, and gone without a body.
/// </summary>
internal readonly struct Phantom
{
    private const float DeathFade = 0.5f;

    public int turnsToLive { get; init; }
    public float opacity { get; init; }
    public Material? material { get; init; }

    /// <summary>Shown when its time is up.</summary>
    public GameObject? customIndicator { get; init; }

    public string deathSound { get; init; }

    /// <summary>The stack on a tile, if it can be copied: what was summoned can't.</summary>
    public static CreatureStack? FindOrigin(FieldTile? tile) =>
        tile != null && tile.creature != null && tile.creature is { isDead: false, isSummoned: false } stack
            ? stack
            : null;

    /// <summary>Draws one of the free tiles next to a stack that can be copied.</summary>
    public static FieldTile? DrawPlace(FieldTile? tile)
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
    /// Puts a copy onto the field, as many as a leadership commands and never more than there are. Whoever wants it
    /// fades it in.
    /// </summary>
    public CreatureStack? Create(
        CreatureStack origin, int leadership, BattlePlayerBase? side, FieldTile place, out QvOpacityController? visual)
    {
        visual = null;
        // The creature as it comes, without what the battle made of it.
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
            (fade.opaque, fade.targetOpacity, fade.time) = (creature.opaque as Component, 0, DeathFade)));
        if (deathSound != "")
            creature.SetDeathSound(deathSound);
    }
}
