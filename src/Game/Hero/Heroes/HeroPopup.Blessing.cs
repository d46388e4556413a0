/*
 * Shows either the time left of the hero's blessing or an invitation to get one. RefreshPremium
 * decides by hasBlessing, which derives from endTimeBlessing, so a subclass can switch the panel
 * to another player by overriding that property.
 */
namespace Hexbanner;

// The blessing panel of the hero sheet.
public partial class HeroPopup
{
    private static readonly Color blessed = new(80 / 255f, 44 / 255f, 0);

    public QvSprite iconBless;
    public QvTextMesh blessLevel;
    public QvTextMesh getPremium;
    public Countdown timePremium;
    public QvOpacityController timeNode;

    /// <summary>Null for other players' heroes.</summary>
    public QvButtonBase? blessButton;

    protected virtual double endTimeBlessing => Player.current.blessing.time;

    /// <summary>
    /// Compares with 0 and not with the clock, so a blessing counts until its end time is 0 or
    /// less.
    /// </summary>
    protected bool hasBlessing => endTimeBlessing > 0;

    /// <summary>Without a blessing only the first equipment preset is available, so it is selected.</summary>
    protected virtual void RefreshPremium()
    {
        ShowBlessing(Tables.GetBlessLevel(-1).ToString());
        (timeNode.opacity, getPremium.opacity) = hasBlessing ? (1, 0) : (0, 1);
        // The countdown gets this same method as its callback, so the panel can be rebuilt from
        // the then current end time.
        if (hasBlessing)
            timePremium.Follow(() => endTimeBlessing, RefreshPremium);
        else
            ConfigurePopup(0);
        if (blessButton != null)
            blessButton.Tap = _ => OnPremiumTap();
    }

    protected void ShowBlessing(string mark)
    {
        iconBless.Play(hasBlessing ? "blessing_gold_icon_light" : "blessing_silver_icon_dark");
        blessLevel.text = mark;
        blessLevel.color = hasBlessing ? blessed : Color.white;
    }

    private void OnPremiumTap()
    {
        // The sheet closes first, so the shop doesn't open on top of it.
        Close();
        DiamondShopPopup.SpawnDiamondShop();
    }
}
