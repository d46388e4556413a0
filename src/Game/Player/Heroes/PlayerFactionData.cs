using System.Collections.ObjectModel;

namespace Hexbanner;

/// <summary>A faction that the player owns: its hero, and how he looks.</summary>
public sealed partial class PlayerFactionData
{
    public readonly CreatureFaction faction;
    public string? currentSkinId;
    public readonly List<string> _skinsId = [];

    /// <summary>The hero can be played. The others of the faction come without him.</summary>
    public bool isBought;

    /// <summary>The faction has given its spells, skin and creatures.</summary>
    public bool isActivated;

    public PlayerFactionData(CreatureFaction faction) : this(faction, null, Tables.GetFaction(faction).diamondCost == 0, false) { }

    public PlayerFactionData(CreatureFaction faction, string? currentSkinId, bool isBought, bool isActivated)
    {
        this.faction = faction;
        this.currentSkinId = currentSkinId;
        this.isBought = isBought;
        this.isActivated = isActivated;
        skinsIdReadOnly = _skinsId.AsReadOnly();
    }

    public ReadOnlyCollection<string> skinsIdReadOnly { get; }

    private Tables.FactionInfo rules => Tables.GetFaction(faction);

    public override string ToString() => faction.ToString();

    /// <summary>The pictures of the faction's hero for one screen.</summary>
    public QvSpriteBundle? GetSpriteBundle(string? baseName) =>
        string.IsNullOrEmpty(baseName) ? null : QvSpriteBundle.Load($"{baseName}-{faction}");
}
