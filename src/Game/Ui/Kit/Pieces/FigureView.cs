namespace Hexbanner;

/// <summary>A creature or a hero in a window. It stands with its feet at its own place.</summary>
public sealed class FigureView : Component
{
    private const string Idle = "e_unit_idle";

    /// <summary>Between two cheers.</summary>
    private const float RestSeconds = 1.4f;

    public ClipController player;

    /// <summary>The most that the figure may be wide, which keeps dragons in their frames; 0 for any width.</summary>
    public float widest;

    private string figure = "";
    private string act = "";
    private float rest;

    public void Show(CreatureMetadata creature, string clip = Idle) => Show(creature.className, clip);

    public void Show(SkinMetadata hero, string clip = Idle) => Show(hero.className, clip);

    /// <summary>The player's hero, as he is dressed now.</summary>
    public void ShowOwnHero()
    {
        if (SkinMetadata.Find(Player.current.skinId) is { } skin)
            Show(skin);
    }

    /// <summary>Figures look to the right unless they are turned.</summary>
    public void LookLeft() => transform.localScale *= new Vector3(-1, 1, 1);

    /// <summary>Jumps for joy, again and again.</summary>
    public void Cheer() => (act, rest) = ("e_unit_cheer", 0);

    /// <summary>Hangs its head.</summary>
    public void Grieve() => Play("e_unit_dazed", ClipLoopMode.Loop);

    protected override void EachFrame()
    {
        if (act == "" || figure == "" || (rest -= Time.delta) > 0)
            return;
        var isResting = player.loopMode == ClipLoopMode.Loop;
        if (isResting)
            Play(act, ClipLoopMode.Once);
        else if (!player.isPlaying)
        {
            Play(Idle, ClipLoopMode.Loop);
            rest = RestSeconds;
        }
    }

    private void Show(string name, string clip)
    {
        figure = name;
        act = "";
        Play(clip, ClipLoopMode.Loop);
        if (widest > 0)
            Fit();
    }

    private void Fit()
    {
        var renderer = player.clip!;
        renderer.scale = 1;
        renderer.offset = Vector2.Zero;
        var unit = MathF.Abs(transform.lossyScale.X);
        var width = renderer.bounds.size.X / unit * MathF.Abs(transform.localScale.X);
        if (width <= widest)
            return;
        renderer.scale = widest / width;
        // Its feet aren't in the middle of a long tail and a long neck.
        renderer.offset = new Vector2((transform.position.X - renderer.bounds.center.X) / transform.lossyScale.X, 0);
    }

    private void Play(string clip, ClipLoopMode mode)
    {
        if (figure == "")
            return;
        player.clip!.asset = ClipAsset.Load($"Figures/{figure}/{clip}");
        player.loopMode = mode;
        player.Play(true);
    }
}
