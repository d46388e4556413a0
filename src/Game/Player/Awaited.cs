// What saves take along of parcels and offers, until these land themselves: delete this file then.
namespace Hexbanner;

public sealed partial class Player
{
    public JValue? ConsumedParcelsDump(out int cookie) { cookie = 0; return null; }
    public void ConsumedParcelsDumpClear(int cookie) { }
    public void ConsumedParcelsRecover(JValue? data) { }
}
