/*
 * Instantiates the templates of creatures and spells and looks up each clip, sound and sprite that
 * their components name. FindErrors and FindSpriteErrors yield one text per problem, and the test
 * collects them with the template's path, so that one run reports everything that is missing.
 * Inactive children are searched too, since a name in them would otherwise fail only when they are
 * used.
 */
namespace Hexbanner.Tests;

public class LookTests : GameTest
{
    /// <summary>The data refer to clips, effects, projectiles and sounds by name: this test finds names that don't exist.</summary>
    [Fact]
    public void EveryCreatureAndSpellHasItsVisualsAndSounds()
    {
        ContentLibrary.ShowCreatures();
        var errors = new List<string>();
        foreach (var path in Templates.paths)
            if (path.StartsWith("Creatures/", StringComparison.Ordinal) || path.StartsWith("Spells/", StringComparison.Ordinal))
                errors.AddRange(FindErrors(EngineObject.Instantiate(Templates.Load(path)!)).Select(error => $"{path}: {error}"));
        Assert.Empty(errors);
    }

    private static IEnumerable<string> FindErrors(GameObject made)
    {
        // Can be null if there is no figure of that name. Each clip that the object asks for is
        // then reported as missing.
        var figure = CreatureSwf.Find(made.name);
        foreach (var animation in made.GetComponentsInChildren<CreatureAnimation>(includeInactive: true))
            if (figure?.FindClipAsset(animation.animationName) is null)
                yield return $"no clip {animation.animationName}";
        if (made.GetComponent<CreatureClip>() is { } winner && figure?.FindClipAsset(winner.cheerAnimation) is null)
            yield return "can't cheer";
        foreach (var sound in made.GetComponentsInChildren<SoundAnimation>(includeInactive: true))
            if (QvSoundManager.current.RequestSound(sound.sound) is null)
                yield return $"no sound {sound.sound}";
        // Only animated actions need an animation. Other kinds of ActionBase pass without one.
        foreach (var action in made.GetComponentsInChildren<ActionBase>(includeInactive: true))
            if (action is AnimatedActionBase { actionAnimation: null })
                yield return $"{action.className} can't be seen";
        foreach (var error in FindSpriteErrors(made))
            yield return error;
    }

    private static IEnumerable<string> FindSpriteErrors(GameObject made)
    {
        var effects = QvSpriteBundle.Load(BattleArt.Effects)!;
        // A one-shot effect must exist and must not loop, or it would never end. An empty sound
        // name is allowed and means silence.
        foreach (var flourish in made.GetComponentsInChildren<OneShotEffectAnimation>(includeInactive: true))
            if (!effects.FindAnimation(flourish.effect, out var animation) || animation.loop)
                yield return $"{flourish.effect} is no effect that ends";
            else if (flourish.sound != "" && QvSoundManager.current.RequestSound(flourish.sound) is null)
                yield return $"no sound {flourish.sound}";
        var flights = made.GetComponentsInChildren<ProjectileFlight>(includeInactive: true);
        // The opposite rule holds for projectiles: their sprite has to loop, because the length of
        // a flight depends on the distance.
        foreach (var shot in flights.Select(flight => flight.projectile).OfType<SpriteProjectile>())
            if (!effects.FindAnimation(shot.spriteAnimation, out var animation) || !animation.loop)
                yield return $"{shot.spriteAnimation} doesn't fly";
        // The sprites are in the prototype, not among the children of the made object. A sprite
        // without a bundle counts as an error too.
        foreach (var lasting in made.GetComponentsInChildren<EffectVisualFactory>(includeInactive: true))
            foreach (var sprite in lasting.prototype.GetComponentsInChildren<QvSprite>(includeInactive: true))
                if (sprite.spriteBundle?.FindAnimation(sprite.startSprite, out _) != true)
                    yield return $"no picture {sprite.startSprite} for an effect that lasts";
    }
}
