using System.Collections;

namespace Hexbanner;

public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>Replaces a killed bat with another creature.</summary>
    public IEnumerator LeachAnimation(Creature c) => Replace(c);
}
