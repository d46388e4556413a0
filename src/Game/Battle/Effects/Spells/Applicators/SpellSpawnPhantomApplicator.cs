namespace Hexbanner;

/// <summary>Summons a translucent copy of a stack for some turns.</summary>
public sealed class SpellSpawnPhantomApplicator : SpellSummonApplicatorBase
{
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
        _tile = Phantom.DrawPlace(tile);
        spell.animationSequence?.SetExtra(saveTarget, _tile);
    }

    public override void Apply(FieldTile? tile)
    {
        if (Phantom.FindOrigin(tile) is not { } origin)
            return;
        var place = _tile ?? Phantom.DrawPlace(tile);
        // The spell holds only one copy: the old one goes even where there is no room for a new one.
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
