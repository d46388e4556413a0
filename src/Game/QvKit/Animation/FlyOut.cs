namespace Hexbanner;

/// <summary>A text that flies up and fades.</summary>
public partial class FlyOut : Component
{
    public QvOpacityController? opacityController;

    /// <summary>How far it has flown.</summary>
    public float travelled { get; protected set; }
}
