namespace Hexbanner;

// The four stones in front of the arena, which show the status of the PvP modes.
public sealed partial class CityScreen
{
    private const string Clock = "clock_cityscreen";
    private const string Lock = "lock_cityscreen";
    private const float ChestSparks = 0.9f;

    /// <summary>Status icons of the PvP modes. The second of each pair shows a clock or padlock.</summary>
    public QvSprite stoneDuelsStatus, stoneDuelsStatus2, stoneArenaStatus, stoneArenaStatus2;
    public QvSprite stoneHuntStatus, stoneHuntStatus2, stoneCoopStatus, stoneCoopStatus2;

    /// <summary>Shown when the hero of the hunt can be changed for diamonds.</summary>
    public QvSprite stoneHuntDiamond;

    /// <summary>Sparks that mark a waiting chest.</summary>
    public GameObject chestDuelEffect, chestArenaEffect, chestHuntEffect;

    public void StoneCoopChangeStatus(bool coin, bool clock, bool locked)
    {
        if (coin)
            ShowStatus(stoneCoopStatus, stoneCoopStatus2, "coin");
        else if (clock)
            ShowStatus(stoneCoopStatus2, stoneCoopStatus, Clock);
        else if (locked)
            ShowStatus(stoneCoopStatus, stoneCoopStatus2, Lock);
    }

    public void StoneArenaChangeStatus(bool ball, bool clock, bool locked)
    {
        if (ball)
            ShowStatus(stoneArenaStatus, stoneArenaStatus2, "magic_ball");
        else if (clock)
            ShowStatus(stoneArenaStatus2, stoneArenaStatus, Clock);
        else if (locked)
            ShowStatus(stoneArenaStatus, stoneArenaStatus2, Lock);
    }

    public void StoneHuntChangeStatus(bool hunt, bool clock, bool locked, bool diamond)
    {
        stoneHuntDiamond.opacity = diamond ? 1 : 0;
        if (hunt)
            ShowStatus(stoneHuntStatus, stoneHuntStatus2, "paw_gold");
        else if (clock || locked)
            ShowStatus(stoneHuntStatus2, stoneHuntStatus, clock ? Clock : Lock);
    }

    private static void ShowStatus(QvSprite shown, QvSprite hidden, string sprite)
    {
        shown.opacity = 1;
        hidden.opacity = 0;
        shown.Play(sprite);
        var area = shown.GetSpriteArea(Vector2.One, Vector2.Zero);
        shown.scale = new Vector2(CityScenery.MarkSize / Math.Max(area.width, area.height));
    }
}
