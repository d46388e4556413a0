namespace Hexbanner;

/// <summary>
/// Marks the acting stack: its tile glows and emits rings. Because neighbouring stacks may hide that, its plate gets a border and
/// an arrow bounces above its head.
/// </summary>
public sealed class ActiveStackMarker : ParticleReference
{
    private const float PulsesPerSecond = 0.8f;
    private const float Dimmest = 0.8f;

    /// <summary>The height of the tallest creatures, without hats.</summary>
    private const float HighestHead = 132;

    // Offsets to the tiles whose plates may overlap with the stack's head.
    private static readonly IntVector2 behind = new(1, 2), behindLeft = new(0, 1), behindRight = new(1, 1);

    public QvSprite tile;
    public QvSprite ripple;
    public QvSprite rim;
    public QvSprite arrow;

    private float _phase;

    private CreatureStack? stack => GetComponentInParent<FieldTile>()?.creature;

    protected override void PlayInternal() => (_phase, enabled) = (0, true);

    protected override void StopInternal() => Show(0);

    protected override void ClearInternal() => Show(0);

    protected override void EachFrame()
    {
        _phase = (_phase + Time.delta * PulsesPerSecond) % 1;
        var wave = 0.5f + 0.5f * MathF.Cos(_phase * MathF.Tau);
        Show(float.Lerp(Dimmest, 1, wave));
        ripple.transform.localScale = new Vector3(new Vector2(1 + 0.35f * _phase), 1);
        if (stack is { } acting)
            PlaceArrow(acting, 8 * wave);
    }

    /// <summary>When another stack's plate is above the head, the arrow points from the side.</summary>
    private void PlaceArrow(CreatureStack acting, float nod)
    {
        var isBeside = IsTaken(behind);
        var side = acting.transform.position.X < 0 ? -1 : 1;
        if (IsTaken(side < 0 ? behindLeft : behindRight))
            side = -side;
        var place = isBeside
            ? new Vector2(side * (46 + nod), 30)
            : new Vector2(0, Math.Min(acting.creature.visualHeight, HighestHead) + 6 + nod);
        arrow.transform.localPosition = new Vector3(place, arrow.transform.localPosition.Z);
        arrow.transform.localAngle = isBeside ? -90 * side : 0;

        bool IsTaken(IntVector2 step) =>
            acting.tile.field.GetTileAtIndex(acting.tile.index + step) is { } other && other.creature != null;
    }

    private void Show(float light)
    {
        var isPlateShown = light > 0 && stack is { indication.creatureCountOpacity.opacity: > 0 };
        tile.opacity = light;
        ripple.opacity = light * (1 - _phase);
        rim.opacity = isPlateShown ? light : 0;
        arrow.opacity = light > 0 ? 1 : 0;
        if (light == 0)
            enabled = false;
    }
}
