using System.Text.Json;

namespace Hexbanner;

/// <summary>
/// An effect in the presentations. Invisible until it is played. Looping effects, such as projectiles, stay visible until they
/// are stopped.
/// </summary>
public sealed class ShowcaseEffect : AnimationBase, IQvOpaque
{
    private const string Folder = "Offers/";

    public QvSprite sprite;

    /// <summary>The name of the effect in the effects bundle.</summary>
    public string effect = "";

    /// <summary>The time at which the first pass ends.</summary>
    private float _end;

    public float opacity
    {
        get => sprite.opacity;
        set => sprite.opacity = value;
    }

    /// <summary>The effect is repeated until it is stopped.</summary>
    public bool loops => sprite.currentAnimation?.loop ?? false;

    /// <summary>True after the first pass, even if the effect loops.</summary>
    public override bool isFinished => Time.now >= _end;

    public override void Play()
    {
        sprite.opacity = 1;
        if (!sprite.Play(effect))
            return;
        var animation = sprite.currentAnimation!;
        _end = Time.now + animation.frameCount / animation.fps;
        sprite.Event(QvSprite.FinishedEvent, static (_, played) => played.Play(null));
    }

    public override void Stop()
    {
        _end = 0;
        sprite.Play(null);
    }

    /// <summary>Rotates the sprite of a projectile, which points to the right by default.</summary>
    public void PointAlong(Vector3 way)
    {
        var side = way.X < 0 ? -1 : 1;
        transform.localScale = new Vector3(side, 1, 1);
        transform.localAngle = MathF.Atan2(side * way.Y, side * way.X) * 180 / MathF.PI;
    }

    /// <summary>Creates a template for each effect that the studio lists for the presentations.</summary>
    internal static void Register()
    {
        using var names = JsonDocument.Parse(Resources.Load<string>("Effects/names")!);
        foreach (var (name, effect) in names.RootElement.EnumerateObject().Select(pair => (pair.Name, pair.Value.GetString()!)))
            if (name.StartsWith(Folder, StringComparison.Ordinal))
                Templates.Add(name, () => Build(name, effect));
    }

    /// <summary>A placeholder for a missing effect.</summary>
    internal static ShowcaseEffect None() => Build("none", "");

    private static ShowcaseEffect Build(string name, string effect)
    {
        var root = new GameObject(name);
        var sprite = root.AddComponent<QvSprite>(it =>
        {
            it.spriteBundle = QvSpriteBundle.Load(BattleArt.Effects);
            it.startScale = new Vector2(BattleArt.EffectScale);
        });
        return root.AddComponent<ShowcaseEffect>(it =>
        {
            it.sprite = sprite;
            it.effect = effect;
        });
    }
}
