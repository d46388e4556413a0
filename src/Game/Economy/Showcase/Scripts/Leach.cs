using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Whoever kills his bat has to do with somebody else.</summary>
    public IEnumerator LeachAnimation(Creature c) => Replace(c);
}
