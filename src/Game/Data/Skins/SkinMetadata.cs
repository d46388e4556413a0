namespace Hexbanner;

/// <summary>A look for the hero of one faction: what it costs and what it gives in battle.</summary>
public sealed partial class SkinMetadata
{
    /// <summary>The skin's id in saves, offers and battles.</summary>
    public string className = "";

    public CreatureFaction faction;
    public GameCost cost;
    public float magicScale = 1;

    /// <summary>The skin that every hero of the faction owns.</summary>
    public bool isDefault => cost.value == 0;
}
