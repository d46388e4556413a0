using System.Collections;

namespace Hexbanner;

/// <summary>Shown on a stack as long as an effect lasts; destroys itself after its end animation.</summary>
public abstract class EffectVisualObject : Component
{
    public abstract void StartVisualization(CreatureStack stack);
    public abstract void StopVisualization(CreatureStack stack);
}

/// <summary>Fades out, starting from its current opacity.</summary>
public abstract class FadingEffectVisualObject : EffectVisualObject
{
    public QvOpacityController opacityController;

    /// <summary>The duration of the fade-out in seconds.</summary>
    protected abstract float fadeTime { get; }

    public override void StartVisualization(CreatureStack stack) => StartCoroutine(Appear());

    public override void StopVisualization(CreatureStack stack)
    {
        StopAllCoroutines();
        StartCoroutine(Disappear());
    }

    protected abstract IEnumerator Appear();

    private IEnumerator Disappear()
    {
        yield return Fade(-1, fadeTime);
        Destroy(gameObject);
    }

    protected IEnumerator Fade(int direction, float seconds)
    {
        var end = direction > 0 ? 1 : 0;
        while (seconds > 0 && opacityController.opacity != end)
        {
            yield return null;
            opacityController.opacity += direction * Time.delta / seconds;
        }
        opacityController.opacity = end;
    }
}

/// <summary>Fades in, stays and fades out.</summary>
public sealed partial class SimpleEffectVisualObject : FadingEffectVisualObject
{
    public float appearTime;

    protected override float fadeTime => appearTime;

    protected override IEnumerator Appear() => Fade(1, appearTime);
}

/// <summary>Shows a sprite with one animation for its appearance and a looping one afterwards.</summary>
public sealed class SpriteEffectVisualObject : FadingEffectVisualObject
{
    public QvSprite sprite;
    public string appearAnimation = "";
    public string persistentAnimation = "";
    public float disappearTime;

    protected override float fadeTime => disappearTime;

    protected override IEnumerator Appear()
    {
        opacityController.opacity = 1;
        if (sprite.Play(appearAnimation) && sprite.GetCookie()?.Retain() is { } cookie)
        {
            while (!cookie.isFinished)
                yield return null;
            cookie.Release();
        }
        sprite.Play(persistentAnimation);
    }
}

/// <summary>Shows a clip of a creature's or effect's clip set. Looping clips keep playing.</summary>
public sealed class ClipEffectVisualObject : FadingEffectVisualObject
{
    public ClipController clip;

    /// <summary>The name of the clip set.</summary>
    public string creatureSwf = "";
    public string appearAnimation = "";
    public float disappearTime;

    protected override float fadeTime => disappearTime;

    protected override IEnumerator Appear()
    {
        opacityController.opacity = 1;
        if (CreatureSwf.FindClipAsset(creatureSwf, appearAnimation) is not { } found)
            yield break;
        clip.clip!.asset = found.asset;
        clip.loopMode = found.loopMode;
        transform.localPosition -= Vector3.UnitZ;
        clip.Play(rewind: true);
    }
}

/// <summary>Emits particles; the last ones may stay visible after the end of the effect.</summary>
public sealed class ParticleEffectVisualObject : EffectVisualObject
{
    public ParticleSystem particles;

    public override void StartVisualization(CreatureStack stack) => particles.Play();

    public override void StopVisualization(CreatureStack stack)
    {
        particles.Stop();
        StartCoroutine(DestroyWhenGone());
    }

    private IEnumerator DestroyWhenGone()
    {
        while (particles != null && particles.IsAlive())
            yield return null;
        Destroy(gameObject);
    }
}
