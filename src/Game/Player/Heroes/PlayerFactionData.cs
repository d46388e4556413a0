using System.Collections.ObjectModel;

namespace Hexbanner;

/// <summary>A faction that the player owns, with its hero and his skins.</summary>
public sealed partial class PlayerFactionData
{
    public readonly CreatureFaction faction;
    public string? currentSkinId;
    public readonly List<string> _skinsId = [];

    /// <summary>Whether the player can play its hero. The creatures of the faction are available without him.</summary>
    public bool isBought;

    /// <summary>Whether the player has received the spells, skin and creatures that come with the faction.</summary>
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

    /// <summary>The sprites of the faction's hero for one screen.</summary>
    public QvSpriteBundle? GetSpriteBundle(string? baseName) =>
        string.IsNullOrEmpty(baseName) ? null : QvSpriteBundle.Load($"{baseName}-{faction}");
}
