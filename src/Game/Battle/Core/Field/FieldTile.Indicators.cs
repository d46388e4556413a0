namespace Hexbanner;

public sealed partial class FieldTile
{
    /// <summary>Shows a number or mark above the tile; several at a time stand above each other.</summary>
    public void AddIndicator(FieldTileIndicator indicator, float offset) => throw new NotImplementedException();

    /// <summary>Starts a text that flies up, or queues it until the last one has made way.</summary>
    public void AddFlyOut(FlyOut flyout) => throw new NotImplementedException();
}
