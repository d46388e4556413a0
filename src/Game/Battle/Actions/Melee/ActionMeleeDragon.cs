namespace Hexbanner;

/// <summary>Breathes along a line, on friend and foe, and leaves poisoned spots.</summary>
public sealed class ActionMeleeDragon : ActionMelee
{
    public int poisonSpotRange = 2;
    public int poisonSpotRoundDuration = 2;
    public PlaceablePoison? poisonPrototype;
}
