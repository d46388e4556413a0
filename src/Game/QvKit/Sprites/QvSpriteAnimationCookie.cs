namespace Hexbanner;

/// <summary>Tells a waiter how far a sprite's animation is: finished, and the events of its last step.</summary>
public partial class QvSpriteAnimationCookie
{
    public bool isFinished { get; set; }
    public List<string> currentEvents { get; set; } = new(1);
}
