using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Stuns an enemy with his shield, then kills him.</summary>
    public IEnumerator FootmanAnimation(Creature c) => StunAndKill(c, "e_unit_attack_2", "!act");
}
