namespace Hexbanner;

/// <summary>Summons a translucent copy of a stack for some turns.</summary>
public sealed class SpellSpawnPhantomApplicator : SpellSummonApplicatorBase
{
    public float opacityCreature = 0.7f;
    public int turnsToLive = 2;

    /// <summary>The parameter through which the spell's animation finds the tile of the copy.</summary>
    public ActionExtraParameter saveTarget;

    public Material? spriteMaterial;

    /// <summary>Shown when the copy expires.</summary>
    public GameObject? customIndicator;

    public string phantomDeathSound = "";

    /// <summary>Chosen before the animation, which is aimed at it.</summary>
    private FieldTile? _tile;

    public override void PreAnimate(FieldTile? tile)
    {
        if (saveTarget == ActionExtraParameter.None)
            return;
        _tile = Phantom.PickPlace(tile);
        spell.animationSequence?.SetExtra(saveTarget, _tile);
    }

    public override void Apply(FieldTile? tile)
    {
        if (Phantom.FindOrigin(tile) is not { } origin)
            return;
        var place = _tile ?? Phantom.PickPlace(tile);
        // There is only one copy at a time: the old one is removed even when there is no free tile for a new one.
        KillLast();
        if (place == null)
            return;
        var kind = new Phantom
        {
            turnsToLive = turnsToLive,
            opacity = opacityCreature,
            material = spriteMaterial,
            customIndicator = customIndicator,
            deathSound = phantomDeathSound,
        };
        if (kind.Create(origin, _leadership, spell.player, place, out var visual) is { } phantom)
            Present(phantom, visual!, phantom.creature.opacityPhantom);
    }
}
