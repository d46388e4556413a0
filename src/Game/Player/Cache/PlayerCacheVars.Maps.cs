/*
 * Gives the rules of the islands' fury, scrolling, feedback and saving, read from raw at each
 * access under the property's name. Without a usable value from the server, the default in the
 * argument applies, or 0 or false if there is none.
 */
namespace Hexbanner;

public sealed partial class PlayerCacheVars
{
    // The story and the islands; the fury's times in seconds.
    public bool islandAvailable => Bool();
    public bool acUseServerFury => Bool();
    public int acFuryPercent => Int(20);
    public int acFuryTimer => Int(1380);
    public int storyFuryMaxPercent => Int();
    /// <summary>
    /// The default of 79200 seconds is 22 hours; a sent 0 is kept, as only negative or non-finite
    /// numbers are replaced.
    /// </summary>
    public float storyFuryMaxTimer => Float(79200);
    public int volcanoFuryMaxPercent => Int(180);
    public float volcanoFuryMaxTimer => Float(79200);
    public int sandFuryMaxPercent => Int(180);
    public float sandFuryMaxTimer => Float(79200);

    // Screens and saving.
    public float scrollThreshold => Float(5);
    public float scrollImpulseThreshold => Float();
    public float scrollAcceleration => Float(1);
    public int scrollTouchLimit => Int(6);
    public int maxNodeChecks => Int(2);
    public int maxCheckNodeLevel => Int(10);
    public float popupOutclickSafeZone => Float(0.07f);
    public bool feedbackAndroidAvailable => Bool();
    public int feedbackShowCounter => Int(4);
    public bool disableForceReserve => Bool();
    public bool allowSaveCompression => Bool();
}
