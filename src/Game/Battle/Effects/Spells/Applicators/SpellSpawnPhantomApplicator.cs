namespace Hexbanner;

/// <summary>Summons a translucent copy of a stack for some turns. The next cast replaces it.</summary>
public sealed partial class SpellSpawnPhantomApplicator : SpellApplicatorBase
{
    public bool markSummoned = true;
    public float opacityCreature = 0.7f;
    public int turnsToLive = 2;

    /// <summary>The leadership of the copy, at most.</summary>
    public SpellLevelDamageValue[] levels = [];

    /// <summary>Where the spell's animation finds the tile on which the copy will appear.</summary>
    public ActionExtraParameter saveTarget;

    public Material? spriteMaterial;

    /// <summary>Shown when the copy's time is up.</summary>
    public GameObject? customIndicator;

    public string phantomDeathSound = "";
}
