namespace Hexbanner;

/// <summary>A bubble over the field.</summary>
public partial class BattleTutorialMessage : Component
{
    public virtual string text { get; set; } = "";

    public virtual void Close() => Destroy(gameObject);
}

public partial class BattleTutorialMessageArrow : BattleTutorialMessage;

public partial class BattleTutorialMessageCorner : BattleTutorialMessage;
