namespace Hexbanner;

/// <summary>What data says about the picture of an ability or spell, where it doesn't follow from its kind.</summary>
public sealed class ActionLook
{
    /// <summary>The clip of the creature that uses it.</summary>
    public string clip = "";

    /// <summary>Shown on the target.</summary>
    public string effect = "";

    /// <summary>What flies to the target.</summary>
    public string shot = "";

    /// <summary>Shown on the six tiles around the target.</summary>
    public string around = "";

    /// <summary>Stays on the target for as long as the effect lasts.</summary>
    public string lasting = "";

    public string sound = "";
}

public abstract partial class ActionBase
{
    public ActionLook? look;
}
