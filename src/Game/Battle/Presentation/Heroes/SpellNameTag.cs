namespace Hexbanner;

/// <summary>Shows above the opponent's hero which spell he casts.</summary>
public sealed class SpellNameTag : Component
{
    private const float Depth = 10;

    /// <summary>The height above the hero's feet, between his head and the buttons in the corner.</summary>
    private const float Height = 150;

    private const float IconSize = 50;
    private const float TextStart = IconSize / 2 + 10;
    private const float Margin = 18;

    /// <summary>As long as the target is highlighted, until the spell takes effect.</summary>
    private const float Seconds = 1.9f;

    public static void Show(Spell spell, BattlePlayerBase caster)
    {
        if (BattleHeroSpot.Find(caster.location) is not { } spot)
            return;
        var root = new GameObject("SpellNameTag");
        root.transform.position = (spot.transform.position + new Vector3(0, Height, 0)) with { Z = Depth };
        var node = root.AddComponent<QvOpacityController>();
        Write(root.transform, spell, inwards: caster.lookLeft ? -1 : 1);
        var at = root.transform;
        root.AddComponent<SpellNameTag>();
        root.AddComponent<Timeline>(it => it.playAutomatically = true)
            .Move(value => at.localScale = new Vector3(value, value, 1), (0, 0.5f), (0.12f, 1.1f), (0.2f, 1))
            .Move(value => node.opacity = value, (0, 0), (0.1f, 1), (Seconds - 0.25f, 1), (Seconds, 0))
            .Call(Seconds, nameof(Finish));
    }

    /// <summary>The icon is next to the hero, and the name extends towards the centre of the field.</summary>
    private static void Write(Transform at, Spell spell, int inwards)
    {
        var plate = Kit.Stretched(at, "pill", 0, 0, 100, 40);
        var name = Kit.Label(at, spell.title, inwards * TextStart, 0, TextLook.Button, size: 22,
            inwards > 0 ? TextAnchor.MiddleLeft : TextAnchor.MiddleRight);
        var width = TextStart + name.requiredTextMesh.size.X + Margin;
        Kit.Stretch(plate, width, 40);
        plate.transform.localPosition = new Vector3(inwards * width / 2, 0, 0);
        var icon = Kit.Sprite(at, "", 0, 0);
        icon.ChangeBundle(spell.iconSpriteBundle, spell.iconSprite);
        icon.scale = new Vector2(IconSize / 84);
    }

    public void Finish() => Destroy(gameObject);
}
