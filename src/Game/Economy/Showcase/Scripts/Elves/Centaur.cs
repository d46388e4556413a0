using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Charges at an enemy and kicks it again.</summary>
    public IEnumerator CentaurAnimation(Creature c) => Charge(c, "e_unit_special_2", pace: 1.53f);
}
