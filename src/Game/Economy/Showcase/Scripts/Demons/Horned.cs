using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Charges at an enemy with lowered horns.</summary>
    public IEnumerator HornedAnimation(Creature c) => Charge(c, Attack, pace: 1.63f);
}
