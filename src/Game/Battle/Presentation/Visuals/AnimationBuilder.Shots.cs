/*
 * Adds the flying part of an ability's animation to the builder: thrown, falling and rolling
 * projectiles, lightning and a hook. The methods only create components and register them under
 * event names; nothing moves until the finished chain plays. Throw and BuildFall let their
 * projectile fire Landed, and BuildShot hangs the sound and effects of the hit on that event and
 * passes it on as Act. After Throw, BuildShot must therefore follow.
 */
namespace Hexbanner;

internal sealed partial class AnimationBuilder
{
    private const string Landed = "landed";

    /// <summary>Launches a projectile at an event of the owner's clip. The ability takes effect when it hits.</summary>
    public AnimationBuilder Throw(ProjectileStyle shot, string moment = Act)
    {
        When(moment, Sound(shot.startSound));
        if (shot.flash != "")
            When(moment, OneShotEffect(shot.flash, EffectPlace.Hand));
        // A shot without a sprite becomes lightning, even if it has an arc. Otherwise an arc above
        // 0 gives a curved flight, and 0 a straight one.
        return When(moment, shot.sprite == "" ? Lightning() : shot.arc > 0 ? FlyInArc(shot) : Fly(shot));
    }

    /// <summary>Drops a projectile on the target from above, from the hero's side.</summary>
    public AnimationChain BuildFall(ProjectileStyle shot, string moment, float scale) => When(moment, Add<ProjectileOutOfScreenAnimation>("fall", it =>
    {
        // The projectile is a child of its animation here, not a detached template. The speed of a
        // fall is fixed below, so shot.speed and shot.arc have no influence on it.
        it.projectile = Projectile(it.transform, shot.sprite, scale);
        it.finishEvent = Landed;
        it.projectileSpeed = 700;
        it.projectileAcceleration = 25;
        it.projectileAngle = 55;
        it.offscreenOffset = 60;
        it.projectileTargetOffset = chest;
    })).BuildShot(shot, scale);

    /// <summary>
    /// Effect throws an ArgumentException if shot.effect is missing from the bundle or loops, so a
    /// wrong name fails while the chain is built. The scale enlarges only the effect on the target,
    /// not the one around it.
    /// </summary>
    public AnimationChain BuildShot(ProjectileStyle shot, float scale = 1) =>
        When(Landed, Sound(shot.hitSound)).When(Landed, Effect(shot.effect, scale)).Spread(Landed, shot.around).Build(Landed);

    private AnimationBase Lightning() => Add<LightningAnimation>("lightning", it =>
        (it.strikeEvent, it.lines) = (Landed, [Line("glow", 13, Color.Hex("#8F7CFF").WithAlpha(0.6f)), Line("core", 4.5f, Color.white)]));

    private LineRenderer Line(string name, float width, Color color)
    {
        var line = Add<LineRenderer>(name, it =>
        {
            it.startWidth = width;
            it.endWidth = width;
            it.startColor = color;
            it.endColor = color;
        });
        line.gameObject.SetActive(false);
        return line;
    }

    /// <summary>Moves a projectile from the owner along the line of the ability.</summary>
    public ProjectileDirectionAnimation Roll(ProjectileStyle shot) => Add<ProjectileDirectionAnimation>("roll", it =>
    {
        it.projectile = DetachedProjectile(shot.sprite, 1.6f);
        it.projectileSpeed = shot.speed;
        it.finishEvent = "";
        it.cloneProjectile = true;
        it.projectileOffset = chest;
        it.projectileTargetOffset = chest;
    });

    private AnimationBase Fly(ProjectileStyle shot) => Add<ProjectileAnimation>("flight", it =>
    {
        it.projectile = DetachedProjectile(shot.sprite);
        it.projectileSpeed = shot.speed;
        it.finishEvent = Landed;
        // DetachedProjectile returns a template outside the ability's object, so a copy has to fly
        // and the template stays for the next shot.
        it.cloneProjectile = true;
        it.flipOnRotation = true;
        it.projectileOffset = BattleArt.Hand;
        it.projectileTargetOffset = chest;
    });

    private AnimationBase FlyInArc(ProjectileStyle shot) => Add<ProjectileParabolaAnimation>("flight", it =>
    {
        it.projectile = DetachedProjectile(shot.sprite);
        it.projectileSpeed = shot.speed;
        it.finishEvent = Landed;
        it.cloneProjectile = true;
        it.projectileOffset = BattleArt.Hand;
        it.projectileTargetOffset = chest;
        it.height = shot.arc;
    });

    /// <summary>Not attached to the shooter, because it would be mirrored with him and fly backwards.</summary>
    private static ProjectileBase DetachedProjectile(string name, float scale = 1) => Templates.Of(() => Projectile(null, name, scale));

    private static ProjectileBase Projectile(Transform? flight, string name, float scale)
    {
        var flying = new GameObject(name, flight);
        // The basic size is 0.6; Roll passes a scale of 1.6 and so gets 0.96.
        flying.AddComponent<QvSprite>(
            it => (it.spriteBundle, it.startScale) = (QvSpriteBundle.Load(BattleArt.Effects), new Vector2(0.6f * scale)));
        return flying.AddComponent<SpriteProjectile>(it => it.spriteAnimation = name);
    }

    /// <summary>A hook on a chain flies to the target and returns with it.</summary>
    public AnimationBuilder ThrowHook(float leaves, string pullClip)
    {
        const float SecondsOfFlight = 0.32f;
        const float SecondsAtTarget = 0.25f;
        const string thrown = "thrown";
        const string caught = "caught";
        // After counts from the start of the chain, not from the previous event, so the second
        // time is a sum: with leaves = 0.4, the hook is thrown at 0.4 and catches at 0.4 + 0.32 +
        // 0.25 = 0.97. The pull follows this clock, not a hit event. The caller still has to
        // finish with Build.
        return After(leaves, thrown).When(thrown, Sound("throw")).When(thrown, Hook(SecondsOfFlight))
            .After(leaves + SecondsOfFlight + SecondsAtTarget, caught).When(caught, Clip(pullClip))
            .When(caught, Effect("blood")).When(caught, Add<TargetMoveAnimation>("pull", it => it.easing = EasingType.linear));
    }

    private HookAnimation Hook(float seconds) => Add<HookAnimation>("hook", it =>
    {
        it.projectile = DetachedProjectile("hook");
        it.projectileTime = seconds;
        it.finishEvent = "";
        it.cloneProjectile = true;
        it.projectileOffset = BattleArt.Hand;
        it.projectileTargetOffset = chest;
        it.line = Line("chain", 3, Color.Hex("#6F6880"));
    });
}
