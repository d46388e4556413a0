using System.Text.Json;

namespace Hexbanner;

/// <summary>
/// An effect of the showcases. It can't be seen before it is played. What goes round, such as a shot, is seen until it is
/// stopped.
/// </summary>
public sealed class ShowcaseEffect : AnimationBase, IQvOpaque
{
    private const string Folder = "Offers/";

    public QvSprite picture;

    /// <summary>From the bundle of the effects.</summary>
    public string effect = "";

    private float _end;

    public float opacity
    {
        get => picture.opacity;
        set => picture.opacity = value;
    }

    /// <summary>It is seen until it is stopped.</summary>
    public bool goesRound => picture.currentAnimation?.loop ?? false;

    /// <summary>After one round, whether or not it goes on.</summary>
    public override bool isFinished => Time.now >= _end;

    public override void Play()
    {
        picture.opacity = 1;
        if (!picture.Play(effect))
            return;
        var played = picture.currentAnimation!;
        _end = Time.now + played.frameCount / played.fps;
        picture.Event(QvSprite.FinishedEvent, static (_, sprite) => sprite.Play(null));
    }

    public override void Stop()
    {
        _end = 0;
        picture.Play(null);
    }

    /// <summary>Pictures of shots fly to the right.</summary>
    public void PointAlong(Vector3 way)
    {
        var side = way.X < 0 ? -1 : 1;
        transform.localScale = new Vector3(side, 1, 1);
        transform.localAngle = MathF.Atan2(side * way.Y, side * way.X) * 180 / MathF.PI;
    }

    /// <summary>Makes a template of each effect that the studio's list has for the showcases.</summary>
    internal static void Register()
    {
        using var names = JsonDocument.Parse(Resources.Load<string>("Effects/names")!);
        foreach (var (name, effect) in names.RootElement.EnumerateObject().Select(pair => (pair.Name, pair.Value.GetString()!)))
            if (name.StartsWith(Folder, StringComparison.Ordinal))
                Templates.Add(name, () => Build(name, effect));
    }

    /// <summary>In the place of one that is missing.</summary>
    internal static ShowcaseEffect None() => Build("none", "");

    private static ShowcaseEffect Build(string name, string effect)
    {
        var root = new GameObject(name);
        var picture = root.AddComponent<QvSprite>(it =>
            (it.spriteBundle, it.startScale) = (QvSpriteBundle.Load(BattleArt.Effects), new Vector2(BattleArt.EffectScale)));
        return root.AddComponent<ShowcaseEffect>(it => (it.picture, it.effect) = (picture, effect));
    }
}
