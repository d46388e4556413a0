/*
 * Uncovers a pit under a walking stack and, if the roll finds a trap, springs it. Activate takes
 * the pit off the field and rolls during the call; the returned enumerator then fades the cover,
 * runs Trigger when armed, waits for the particles and destroys the object. DealDamage runs inside
 * Trigger, half a second after the trap is fully visible.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>A covered pit that may contain a trap.</summary>
public sealed class JungleTrap : Activatable
{
    private const float FadeSeconds = 0.5f;

    /// <summary>The probability of a trap.</summary>
    public float probability = 0.5f;

    public ActionDamage damage;
    public ActionEffect effect;
    public QvSprite? _coverSprite;
    public QvSprite? _trapSprite;
    public string _trapSpriteClosed = "";
    public ParticleReference? _particleEffect;
    public string _wooshSound = "";
    public string _springSound = "";

    private QvSound? _wooshSoundRef;
    private QvSound? _springSoundRef;

    public override bool canBePassedThrough => true;
    public override bool ignoreAbility => false;
    public override bool isPassable => true;
    public override bool markAsTarget => false;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        _wooshSoundRef = QvSoundManager.current.RequestSound(_wooshSound);
        _springSoundRef = QvSoundManager.current.RequestSound(_springSound);
    }

    protected override void WhenDestroyed()
    {
        QvSoundManager.current.ReleaseSound(_wooshSoundRef);
        QvSoundManager.current.ReleaseSound(_springSoundRef);
    }

    public override IEnumerator? Activate(AnimationSequence animationSequence, CreatureStack? activator)
    {
        // For a flying stack or no activator, null is returned before LeaveField, so the pit stays
        // covered and in place for the next stack.
        if (activator == null || activator.creature.flies)
            return null;
        LeaveField();
        // The roll is made once, here, and passed on as isArmed, so the fading and the trigger
        // agree on the result.
        return Open(Chance.Roll(probability), animationSequence, activator);
    }

    private IEnumerator Open(bool isArmed, AnimationSequence animationSequence, CreatureStack activator)
    {
        QvSoundManager.current.PlaySound(_wooshSoundRef);
        if (_particleEffect != null)
            _particleEffect.Play();
        for (var time = 0f; time < FadeSeconds; time += Time.delta)
        {
            Show(_coverSprite, 1 - time / FadeSeconds);
            // Crossfades with the cover: after 0.125 of 0.5 seconds the cover is at 0.75 and an
            // armed trap at 0.25. An empty pit keeps the trap at 0 throughout.
            Show(_trapSprite, isArmed ? time / FadeSeconds : 0);
            yield return null;
        }
        Show(_coverSprite, 0);
        if (isArmed)
            yield return Trigger(animationSequence, activator);
        // The object is kept until its particles have ended, even if the pit was empty.
        while (_particleEffect != null && _particleEffect.IsAlive())
            yield return null;
        Destroy(gameObject);
    }

    private IEnumerator Trigger(AnimationSequence animationSequence, CreatureStack activator)
    {
        Show(_trapSprite, 1);
        yield return new WaitSeconds(0.5f);
        QvSoundManager.current.PlaySound(_springSoundRef);
        if (_trapSprite != null)
            _trapSprite.Play(_trapSpriteClosed);
        DealDamage(animationSequence, activator);
        yield return new WaitSeconds(0.5f);
        for (var time = 0f; time < FadeSeconds; time += Time.delta)
        {
            Show(_trapSprite, 1 - time / FadeSeconds);
            yield return null;
        }
    }

    private void DealDamage(AnimationSequence animationSequence, CreatureStack activator)
    {
        if (damage.maxValue > 0)
            activator.TakeActionDamage(null, null, damage, Fix64.One, animationSequence);
        // A chance below 1 percent counts as no effect, so no random number is drawn.
        if (effect.effect == null || effect.successPercent < 1)
            return;
        // The roll is from 0 to 99: with 30 percent, 0 to 29 go on to AddEffect and 30 to 99
        // return. Above 99 the effect is certain and the roll is skipped.
        if (effect.successPercent <= 99 && BattleScene.current.random.Range(0, 100) >= effect.successPercent)
            return;
        BattleScene.current.AddEffect(effect.effect, null, activator, 1, animationSequence);
    }

    private static void Show(QvSprite? sprite, float opacity)
    {
        if (sprite != null)
            sprite.opacity = opacity;
    }
}
