namespace Hexbanner;

/// <summary>Summons a translucent copy of a stack for some turns.</summary>
public sealed class SpellSpawnPhantomApplicator : SpellSummonApplicatorBase
{
    private const float DeathFade = 0.5f;

    public float opacityCreature = 0.7f;
    public int turnsToLive = 2;

    /// <summary>Where the spell's animation finds the tile on which the copy will appear.</summary>
    public ActionExtraParameter saveTarget;

    public Material? spriteMaterial;

    /// <summary>Shown when the copy's time is up.</summary>
    public GameObject? customIndicator;

    public string phantomDeathSound = "";

    /// <summary>Drawn before the animation, which aims at it.</summary>
    private FieldTile? _tile;

    public override void PreAnimate(FieldTile? tile)
    {
        if (saveTarget == ActionExtraParameter.None)
            return;
        _tile = GetTarget(tile);
        spell.animationSequence?.SetExtra(saveTarget, _tile);
    }

    public override void Apply(FieldTile? tile)
    {
        if (FindOrigin(tile) is not { } origin)
            return;
        var kind = FindKind(origin);
        var count = Math.Min(CountFor(_leadership, kind), origin.count);
        var place = _tile != null ? _tile : GetTarget(tile);
        KillLast();
        var phantom = BattleScene.current.InstantiateCreature(kind, spell.player, place, count, SetUp, false, true);
        if (phantom == null)
            return;
        var creature = phantom.creature;
        var node = creature.gameObject.AddComponent<QvOpacityController>();
        creature.SetOpacityController(node);
        creature.opaque.opacity = opacityCreature;
        creature.SetMaterial(spriteMaterial);
        Present(phantom, node, creature.opacityPhantom);
    }

    /// <summary>A free tile next to a stack that can be copied, or null.</summary>
    public FieldTile? GetTarget(FieldTile? tile)
    {
        if (FindOrigin(tile) is not { } origin)
            return null;
        var kind = FindKind(origin);
        var free = new List<FieldTile>();
        foreach (var neighbour in tile!)
            if (neighbour.IsFreeForCreature(kind))
                free.Add(neighbour);
        return free.Count > 0 ? free[BattleScene.current.random.Range(0, free.Count)] : null;
    }

    private static CreatureStack? FindOrigin(FieldTile? tile) =>
        FindLiving(tile) is { isSummoned: false } stack ? stack : null;

    /// <summary>The creature as it comes, without what the battle made of it.</summary>
    private static Creature FindKind(CreatureStack stack) =>
        CreatureMetadata.Find(stack.creature.metadata.className)!.creature;

    /// <summary>The copy can only strike. It doesn't live long and leaves no body.</summary>
    private void SetUp(Creature creature)
    {
        var body = creature.gameObject;
        body.AddComponent<TtlFeature>(life =>
        {
            life.turns = turnsToLive - 1;
            life.customIndicator = customIndicator;
        });
        creature.specialActions = [];
        body.AddComponent<RemoveBodyOnCreatureDeath>(death => death.animate = true);
        creature.SetCustomAnimation(creature.deathAnimation, body.AddComponent<OpacityAnimation>(fade =>
        {
            fade.opaque = creature.opaque as Component;
            fade.targetOpacity = 0;
            fade.time = DeathFade;
        }));
        if (phantomDeathSound != "")
            creature.SetDeathSound(phantomDeathSound);
    }
}
