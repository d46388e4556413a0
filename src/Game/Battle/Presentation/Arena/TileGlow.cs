namespace Hexbanner;

/// <summary>Lights up the tile of the stack whose turn it is, and the rim of its plate, which nobody hides.</summary>
public sealed class TileGlow : ParticleReference
{
    private const float PulsesPerSecond = 0.8f;
    private const float Dimmest = 0.55f;

    public QvSprite tile;
    public QvSprite rim;

    private float _phase;

    private bool isPlateShown =>
        GetComponentInParent<FieldTile>() is { creature: { indication: { } plate } } && plate.creatureCountOpacity is { opacity: > 0 };

    protected override void PlayInternal() => (_phase, enabled) = (0, true);

    protected override void StopInternal() => Show(0);

    protected override void ClearInternal() => Show(0);

    protected override void EachFrame()
    {
        _phase += Time.delta * PulsesPerSecond;
        Show(float.Lerp(Dimmest, 1, 0.5f + 0.5f * MathF.Cos(_phase * MathF.Tau)));
    }

    private void Show(float light)
    {
        (tile.opacity, rim.opacity) = (light, isPlateShown ? light : 0);
        if (light == 0)
            enabled = false;
    }
}
