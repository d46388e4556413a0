namespace Hexbanner;

/// <summary>A number or a mark above a tile.</summary>
public partial class FieldTileIndicator : Component
{
    public QvTextLabel? value;

    /// <summary>Its place above the tile is free again.</summary>
    public bool isReleased;
}
