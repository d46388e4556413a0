/*
 * Throws an arrow or a spear from one stack to another, to the right and to the left, and checks
 * that the sprite points where it flies.
 */
namespace Hexbanner.Tests;

public class ShotTests : PresentationTest
{
    [Theory]
    [InlineData("arrow", 1, 4)]
    [InlineData("arrow", 4, 1)]
    [InlineData("spear", 1, 4)]
    [InlineData("spear", 4, 1)]
    public void AProjectilePointsInItsDirection(string name, int from, int to)
    {
        var (shooter, victim, shot) = (Seen(from, 1), Seen(to, 2), ProjectileStyle.Named(name));
        var stage = new AnimationBuilder(Kit.Group(shooter.creature.transform, "ability"));
        var flight = stage.After(0, "go").Throw(shot, "go").BuildShot(shot);
        shooter.creature.Look(to < from);
        AnimationSequence.Acquire().Play(flight, shooter, victim.tile);
        Run(10);
        var flying = Assert.Single(EngineObject.FindObjectsOfType<SpriteProjectile>()).transform;
        var before = flying.position;
        Run(1);
        // The flight direction is the way covered in one frame, without depth. A dot product of 1
        // means parallel, and 0.95 still allows about 18 degrees.
        var point = flying.TransformVector(Vector3.UnitX);
        Assert.InRange(Vector3.Dot(point, Vector3.Normalize((flying.position - before) with { Z = 0 })), 0.95f, 1.01f);
    }
}
