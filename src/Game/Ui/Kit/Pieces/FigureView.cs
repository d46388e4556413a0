namespace Hexbanner;

/// <summary>The figure of a creature or a hero in a window. Its feet are at the object's position.</summary>
public sealed class FigureView : Component
{
    private const string Idle = "e_unit_idle";

    /// <summary>The pause between two cheers in seconds.</summary>
    private const float RestSeconds = 1.4f;

    public ClipController player;

    /// <summary>The maximum width of the figure, around the object, which keeps dragons inside their frames; 0 when unlimited.</summary>
    public float widest;

    private string figure = "";
    private string act = "";
    private float rest;

    public void Show(CreatureMetadata creature, string clip = Idle) => Show(creature.className, clip);

    public void Show(SkinMetadata hero, string clip = Idle) => Show(hero.className, clip);

    /// <summary>Shows the player's hero in his current skin.</summary>
    public void ShowOwnHero()
    {
        if (SkinMetadata.Find(Player.current.skinId) is { } skin)
            Show(skin);
    }

    /// <summary>Figures face right by default.</summary>
    public void LookLeft() => transform.localScale *= new Vector3(-1, 1, 1);

    /// <summary>Repeats the cheering animation.</summary>
    public void Cheer() => (act, rest) = ("e_unit_cheer", 0);

    /// <summary>Repeats the animation of a defeated creature.</summary>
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
            Fit(player, widest);
    }

    /// <summary>Scales and moves a figure that needs more room.</summary>
    internal static void Fit(ClipController player, float widest)
    {
        var (renderer, transform) = (player.clip!, player.transform);
        renderer.scale = 1;
        renderer.offset = Vector2.Zero;
        var room = widest * MathF.Abs(transform.lossyScale.X / transform.localScale.X);
        if (renderer.bounds.size.X > room)
            renderer.scale = room / renderer.bounds.size.X;
        // The feet aren't in the middle of a creature with a long tail, or a hero with a telescope.
        var (left, right) = (renderer.bounds.min.X - transform.position.X, renderer.bounds.max.X - transform.position.X);
        var shift = left < -room / 2 ? -room / 2 - left : Math.Min(0, room / 2 - right);
        renderer.offset = new Vector2(shift / transform.lossyScale.X, 0);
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
