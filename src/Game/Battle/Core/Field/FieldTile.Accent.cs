/*
 * Shows a tile's highlight: its accent, its border and a pulsing icon. Setting the accent switches
 * the particles, the tile's sprite and the icon, then starts or stops the pulse through SetPulse.
 * While the pulse runs, EachFrame rescales the icon. RefreshFrames enables the tile only during a
 * pulse or while _flyouts has entries, so code that changes either state has to call it.
 */
using System.Collections;

namespace Hexbanner;

public sealed partial class FieldTile
{
    private const string Target = "target_white";

    // For each accent: the suffix of the tile's sprite, the name of the icon and its colour.
    private static readonly string[] accentMap =
    [
        "", "_move_end", "_move_middle", "_move_end", "_move_middle", "_move_middle", "_move_middle",
        "_move_middle", "_move_middle", "_move_middle", "_move_middle", "_move_end", "",
    ];

    /// <summary>
    /// Indexed by the accent's numeric value, like accentMap and indicatorColorMap, so a new accent
    /// needs an entry at the same position in all three. An empty name here also means that the
    /// accent doesn't pulse.
    /// </summary>
    private static readonly string[] indicatorMap =
        ["", "", "", "", Target, "target_white_half", Target, Target, Target, "", "target_infernal", "", Target];

    private static readonly Color red = new Color32(204, 2, 2);
    private static readonly Color green = new Color32(211, 253, 50);
    private static readonly Color yellow = new Color32(252, 253, 50);
    private static readonly Color grey = new Color32(88, 88, 88);

    private static readonly Color[] indicatorColorMap =
    [
        Color.white, Color.white, Color.white, Color.white, red, red, green,
        yellow, green, Color.white, Color.white, Color.white, grey,
    ];

    private static readonly string[] borderMap = ["", "plah_hover"];

    private const float PulseSeconds = 1.4f;
    private const float PulseShare = 0.08f;

    public QvSprite? borderSprite;
    public QvSprite? indicatorSprite;
    public ParticleReference? selected;
    public ParticleReference? selected2;

    private FieldTileAccent _accent;
    private FieldTileBorder _border;
    private bool _pulsing;
    private float _pulsingPhase;

    protected override void WhenCreated()
    {
        _sprite = GetComponent<QvSprite>();
        RefreshFrames();
    }

    public FieldTileAccent accent
    {
        get => _accent;
        set
        {
            if (value == _accent)
                return;
            // Both calls compare the old accent with the new one, so they must run before _accent
            // is overwritten.
            Show(selected, _accent == FieldTileAccent.Selected, value == FieldTileAccent.Selected);
            Show(selected2, _accent == FieldTileAccent.Selected2, value == FieldTileAccent.Selected2);
            _accent = value;
            if (_sprite != null)
                _sprite.Play(_sprite.startSprite + accentMap[(int)value]);
            if (indicatorSprite != null)
            {
                indicatorSprite.Play(indicatorMap[(int)value]);
                indicatorSprite.color = indicatorColorMap[(int)value];
            }
            // Going from one accent with an icon to another keeps the phase of the pulse, because
            // SetPulse ignores an unchanged state.
            SetPulse(indicatorMap[(int)value] != "");
        }
    }

    private static void Show(ParticleReference? particles, bool was, bool shall)
    {
        if (particles == null || was == shall)
            return;
        if (shall)
        {
            particles.Play();
            return;
        }
        particles.Stop();
        particles.Clear();
    }

    public FieldTileBorder border
    {
        get => _border;
        set
        {
            if (value == _border)
                return;
            _border = value;
            if (borderSprite != null)
                borderSprite.Play(borderMap[(int)value]);
        }
    }

    public void SetPulse(bool value)
    {
        if (_pulsing == value)
            return;
        _pulsing = value;
        _pulsingPhase = 0;
        // A pulse can stop while the icon is up to 8% smaller, and Pulse no longer runs to bring
        // it back to full size.
        if (!value && indicatorSprite != null)
            indicatorSprite.transform.localScale = Vector3.One;
        RefreshFrames();
    }

    /// <summary>Highlights the tile as a target for some seconds.</summary>
    public IEnumerator SetPulse(bool isEnemy, float totalTime)
    {
        // The accent's setter starts the pulse, and None at the end stops it. The accent from
        // before the call isn't restored.
        accent = isEnemy ? FieldTileAccent.Enemy : FieldTileAccent.Ally;
        for (var time = 0f; time < totalTime; time += Time.delta)
            yield return null;
        accent = FieldTileAccent.None;
    }

    private void Pulse()
    {
        _pulsingPhase += Time.delta;
        var phase = _pulsingPhase % (2 * PulseSeconds);
        // A triangle wave: phase 0 gives 1, 0.7 gives 0.96, 1.4 gives the minimum of 0.92 and 2.1
        // gives 0.96 again, until the phase wraps at 2.8.
        var scale = 1 - PulseShare * (PulseSeconds - MathF.Abs(phase - PulseSeconds)) / PulseSeconds;
        if (indicatorSprite != null)
            indicatorSprite.transform.localScale = new Vector3(scale, scale, 1);
    }

    /// <summary>Tiles without running animations aren't updated.</summary>
    private void RefreshFrames() => enabled = _pulsing || _flyouts is { Count: > 0 };

    protected override void EachFrame()
    {
        if (_pulsing)
            Pulse();
        // Runs without a pulse too, since flyouts alone can keep the tile enabled.
        StartNextFlyOut();
    }
}
