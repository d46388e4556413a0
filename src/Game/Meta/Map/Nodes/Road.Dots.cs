/*
 * Creates the dots of a road when it becomes visible and destroys them when it is hidden. ShowDots
 * copies the map's prototype and fills it with the positions that PlaceDots computes from the
 * baked path, so scene has to be set and BakePath called before isVisible becomes true.
 */
namespace Hexbanner;

// The dots along the road.
public sealed partial class Road
{
    private RoadDots? dots;
    private bool _isVisible;

    public bool isVisible
    {
        get => _isVisible;
        set
        {
            if (_isVisible == value)
                return;
            // Stored even if ShowDots then creates nothing; setting true again will not retry.
            _isVisible = value;
            if (value)
                ShowDots();
            else if (dots != null)
                Destroy(dots.gameObject);
        }
    }

    private void ShowDots()
    {
        if (scene.roadDotPrototype == null || bakedPath.Length < 2)
            return;
        dots = Instantiate(scene.roadDotPrototype, transform);
        dots.gameObject.layer = gameObject.layer;
        // The baked path is relative to the first node, so the dots' object has to stand there.
        dots.transform.position = new Vector3(from!.place, transform.position.Z);
        dots.places = PlaceDots(scene.roadDotSpacing, scene.roadDotPadding);
        // An opacity controller animates only after it was started.
        dots.opacityController.EnsureStarted();
        dots.opacityController.opacity = 1;
    }

    /// <summary>
    /// Computes evenly spaced positions relative to the start of the road. The remaining length is split between both ends.
    /// </summary>
    public Vector2[] PlaceDots(float spacing, float padding)
    {
        var available = bakedLength - 2 * padding;
        if (available < 0)
            return [];
        var gaps = (int)(available / spacing);
        var places = new Vector2[gaps + 1];
        // For length 100, padding 10 and spacing 30, there are 2 gaps and 3 dots, at 20, 50 and
        // 80.
        var next = (bakedLength - spacing * gaps) / 2;
        var (placed, passed) = (0, 0f);
        for (var i = 1; i < bakedPath.Length; i++)
        {
            var segment = Vector2.Distance(bakedPath[i - 1], bakedPath[i]);
            passed += segment;
            // A segment can take several dots or none; next carries over to the following one.
            for (; placed < places.Length && next <= passed; next += spacing)
                places[placed++] = Vector2.Lerp(bakedPath[i], bakedPath[i - 1], Math.Clamp((passed - next) / segment, 0, 1));
        }
        return places[..placed];
    }
}
