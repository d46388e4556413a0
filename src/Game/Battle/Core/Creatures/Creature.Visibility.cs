/*
 * Hides, fades and restores a creature and lays out its body. The flag visible says what is
 * wanted, while visibleOpacity remembers how opaque the figure is when shown, so a hidden one can
 * come back as it was. Hiding writes only the figure's opacity. ConfigureDeadVisual lowers the
 * remembered value too and shifts the body by bodyOffset; SetAlive undoes both with startOpacity
 * and bodyOffset, then returns to idle.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class Creature
{
    /// <summary>The z coordinate of bodies, behind all living stacks.</summary>
    private const float BodyDepth = 140;

    /// <summary>Offsets of bodies that don't lie in the centre of their sprite, for creatures that face right.</summary>
    public static readonly Dictionary<string, Vector2> extraOffset = new()
    {
        ["Shipboy"] = new(-0.2f, -0.3f),
        ["SeaDevil"] = new(0.2f, -0.1f),
        ["Zombie"] = new(0, -0.1f),
        ["GhostDreadful"] = new(0.1f, -0.1f),
        ["GoblinSling"] = new(0.25f, -0.45f),
        ["Ogre"] = new(-0.1f, -0.2f),
        ["Calypso"] = new(0.8f, -0.3f),
        ["Mercenary"] = new(0.3f, 0.2f),
        ["Footman"] = new(0, 0),
        ["Pirate"] = new(-0.1f, 0),
        ["Cook"] = new(0, -0.2f),
        ["Ent"] = new(0.3f, -1),
        ["GoblinIce"] = new(-0.2f, -0.5f),
        ["Elementalist"] = new(-0.2f, -0.2f),
        ["PirateGirl"] = new(-0.27f, 0.3f),
        ["Bosun"] = new(0, -0.7f),
        ["Infernal"] = new(-0.75f, 1),
        ["Monk"] = new(-0.3f, 0.3f),
        ["Smith"] = new(0.4f, -0.3f),
        ["Jarl"] = new(0, 0),
        ["Student"] = new(-0.4f, -0.2f),
        ["Scout"] = new(0.25f, -0.2f),
        ["Hunter"] = new(-0.2f, 0.2f),
        ["Assasin"] = new(0.3f, -0.9f),
        ["Spearman"] = new(0.25f, -0.4f),
        ["Minion"] = new(0.3f, 0.3f),
        ["Alchemist"] = new(0, 0.2f),
        ["Artificer"] = new(0.8f, 0.3f),
        ["Horned"] = new(-0.8f, -1.2f),
        ["Neophyte"] = new(0.4f, 0),
        ["Possessed"] = new(0, -0.7f),
        ["Goblin"] = new(-0.4f, -0.15f),
    };

    private bool visible = true;

    /// <summary>The opacity of the visible creature.</summary>
    private float visibleOpacity = 1;

    private float startOpacity = 1;
    private Routine? fadeOut;

    /// <summary>The offset of the body, which is undone when the creature is resurrected.</summary>
    private Vector3 bodyOffset;

    public bool isVisible
    {
        get => visible;
        set
        {
            if (visible == value)
                return;
            visible = value;
            // A running fade would keep lowering the opacity that the next line sets.
            StopCoroutine(fadeOut);
            opaque.opacity = value ? visibleOpacity : 0;
        }
    }

    public void MakeInvisible(bool animate)
    {
        // Runs even when visible is already false, so it also cuts short a fade in progress.
        if (!animate)
        {
            visible = false;
            StopCoroutine(fadeOut);
            opaque.opacity = 0;
        }
        else if (visible)
        {
            visible = false;
            fadeOut = StartCoroutine(FadeOut());
        }
    }

    private IEnumerator FadeOut()
    {
        while (opaque.opacity > 0)
        {
            // Fades by 1 per second: a body at 0.45 is gone in about 0.45 seconds.
            opaque.opacity -= Time.delta;
            yield return null;
        }
    }

    /// <summary>Restores the visuals of a resurrected creature.</summary>
    public void SetAlive()
    {
        StopCoroutine(fadeOut);
        visible = true;
        visibleOpacity = startOpacity;
        opaque.opacity = startOpacity;
        // The offset is subtracted before it is cleared. It has no z part, so the depth is left to
        // SetZ.
        transform.localPosition -= bodyOffset;
        bodyOffset = default;
        SetIdle();
    }

    public virtual void ConfigureDeadVisual()
    {
        // A hidden creature has opacity 0, so its remembered value is capped instead: hidden at 1,
        // it stays at 0 now and appears at 0.45 when isVisible is set.
        visibleOpacity = Math.Min(DeadOpacity, visible ? opaque.opacity : visibleOpacity);
        opaque.opacity = Math.Min(DeadOpacity, opaque.opacity);
        if (BattleScene.current != null)
            transform.position = transform.position with { Z = BodyDepth };
        if (metadata == null || !extraOffset.TryGetValue(metadata.className, out var offset))
            return;
        // The former offset is taken off first, so repeated calls don't add up. The new one is
        // mirrored in x when looking left: (-0.1, -0.2) becomes (0.1, -0.2).
        transform.localPosition -= bodyOffset;
        bodyOffset = new Vector3(isLookingLeft ? -offset.X : offset.X, offset.Y, 0);
        transform.localPosition += bodyOffset;
    }
}
