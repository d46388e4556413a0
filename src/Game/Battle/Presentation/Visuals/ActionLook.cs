namespace Hexbanner;

/// <summary>The data that defines an ability's or spell's visuals where the defaults for its type don't fit.</summary>
public sealed class ActionLook
{
    /// <summary>The animation clip of the creature that uses it.</summary>
    public string clip = "";

    /// <summary>The effect shown on the target.</summary>
    public string effect = "";

    /// <summary>The projectile.</summary>
    public string shot = "";

    /// <summary>The effect shown on the six tiles around the target.</summary>
    public string around = "";

    /// <summary>The effect shown on the target as long as the ability's effect lasts.</summary>
    public string lasting = "";

    public string sound = "";
}

public abstract partial class ActionBase
{
    public ActionLook? look;
}
