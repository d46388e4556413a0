using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Sings so sweetly that the enemy comes to listen.</summary>
    public IEnumerator KeeperAnimation(Creature c) => Hypnotise(c, new(-40, 0, -1));
}
