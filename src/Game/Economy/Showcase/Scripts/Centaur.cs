using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Runs the enemy down, and kicks once more to be sure.</summary>
    public IEnumerator CentaurAnimation(Creature c) => Charge(c, "e_unit_special_2", pace: 1.53f);
}
