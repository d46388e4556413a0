using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Lures an enemy closer with a song, then kills it.</summary>
    public IEnumerator KeeperAnimation(Creature c) => Hypnotise(c, new(-40, 0, -1));
}
