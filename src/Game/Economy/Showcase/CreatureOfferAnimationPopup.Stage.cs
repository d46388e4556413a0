namespace Hexbanner;

// The stage with its creatures and props. Its centre is at x 0, and figures stand at y 0. All creatures face right by default; x
// from -200 to 200 is visible.
public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>The scale of figures relative to the battlefield.</summary>
    private const float StageScale = 1.42f;

    /// <summary>The height of the ground above the lower edge of the stage.</summary>
    private const float StageFloor = 56;

    /// <summary>The walking speed relative to the battlefield.</summary>
    private const float Pace = 0.55f;

    /// <summary>The usual position of the presented creature; slightly in front of the others.</summary>
    private static readonly Vector3 post = new(-150, 0, -1);

    private static readonly Dictionary<CreatureFaction, string> lands = new()
    {
        [CreatureFaction.Academy] = "academy",
        [CreatureFaction.Pirates] = "beach",
        [CreatureFaction.Rogues] = "autumn",
        [CreatureFaction.Undead] = "grave",
        [CreatureFaction.Orcs] = "steppe",
        [CreatureFaction.Northern] = "snow",
        [CreatureFaction.Elves] = "elfgrove",
        [CreatureFaction.Demons] = "lava",
        [CreatureFaction.Dwarf] = "cave",
    };

    public Landscape ground;

    /// <summary>Adds the stage to a template: a framed view of the creature's home landscape, which clips its content.</summary>
    protected void AddStage(Transform parent, float width, float height)
    {
        ground = Kit.Landscape(parent, width, height);
        var frame = Kit.Group(parent, "stage", z: -0.5f);
        frame.gameObject.AddComponent<RectMask>(it => it.area = new Rect(5 - width / 2, 5 - height / 2, width - 10, height - 10));
        displayContainer = Kit.Group(frame, "figures", -16, StageFloor - height / 2);
        // Flattened in z, so that everything lies between this popup and the next one.
        displayContainer.localScale = new Vector3(StageScale, StageScale, 0.2f);
    }

    /// <summary>Adds an opponent of the presented creature. It faces left and is invisible until it fades in.</summary>
    private Creature Extra(string className)
    {
        var definition = CreatureMetadata.Find(className)
            ?? throw new ArgumentException($"There is no \"{className}\" to take part in a showcase.");
        var extra = Cast(definition, Vector3.Zero);
        extra.Look(left: true);
        return extra;
    }

    /// <summary>The same for an ally, who faces right.</summary>
    private Creature Ally(string className)
    {
        var ally = Extra(className);
        ally.Look(left: false);
        return ally;
    }

    /// <summary>
    /// Adds a creature with two nested opacity nodes: the inner one is used for death and resurrection, the outer one by scripts.
    /// </summary>
    private Creature Cast(CreatureMetadata definition, Vector3 place)
    {
        ContentLibrary.ShowCreatures();
        var made = Instantiate(definition.gameObject).GetComponent<Creature>()!;
        var outer = made.gameObject.AddComponent<QvOpacityController>(it => it.opacityController = opacityController);
        outer.opacity = 0;
        made.opacityController = made.gameObject.AddComponent<QvOpacityController>(it => it.opacityController = outer);
        made.SetOpacityController(made.opacityController);
        made.moveSpeed *= Pace;
        made.moveFps *= Pace;
        if (made is CreatureClip { impact: { } impact })
            impact.isInPopup = true;
        Attach(made, displayContainer, place);
        made.SetIdle();
        return made;
    }

    private static QvOpacityController FindOuterNode(Creature who) => who.opacityController!.opacityController!;

    private void Attach(Component part, Transform parent, Vector3 place)
    {
        Utilities.AttachTo(part.transform, parent, place);
        foreach (var each in part.GetComponentsInChildren<Component>(includeInactive: true))
            each.gameObject.layer = gameObject.layer;
    }

    /// <summary>An effect attached to a creature's body. Invisible until it is played.</summary>
    private ShowcaseEffect Effect(string template, Creature on) => Effect(template, on, 0, BattleArt.Chest);

    /// <summary>The same above the head of a creature.</summary>
    private ShowcaseEffect EffectAbove(string template, Creature on) => Effect(template, on, 0, on.visualHeight);

    /// <summary>The same at an offset from its parent. Shots start there, and are mirrored when the parent faces left.</summary>
    private ShowcaseEffect Effect(string template, Component on, float x, float y, float z = -1) =>
        Effect(template, on.transform, new Vector3(x, y, z));

    /// <summary>An effect without a parent, such as a projectile.</summary>
    private ShowcaseEffect Effect(string template) => Effect(template, displayContainer, Vector3.Zero);

    private ShowcaseEffect Effect(string template, Transform on, Vector3 place)
    {
        var effect = Find<ShowcaseEffect>(template) ?? ShowcaseEffect.None();
        effect.sprite.opacityController = opacityController;
        Attach(effect, on, place);
        return effect;
    }

    /// <summary>
    /// Adds an icon or a text above the head of a creature, combined from templates such as "Offers/IconDamage" and
    /// "Offers/ArrowUp". Invisible until it rises or fades in.
    /// </summary>
    private QvOpacityController Sign(Creature on, params ReadOnlySpan<string> templates)
    {
        var sign = new GameObject("sign").AddComponent<QvOpacityController>(it => it.opacityController = opacityController);
        sign.opacity = 0;
        sign.gameObject.AddComponent<EffectFitter>();
        foreach (var template in templates)
            if (Find<ControllableVisualObject>(template) is { } part)
            {
                part.opacityController = sign;
                part.transform.SetParent(sign.transform, false);
            }
        Attach(sign, on.transform, new Vector3(0, on.visualHeight, -1));
        return sign;
    }

    /// <summary>An object that lies on the ground, or belongs to a creature. Invisible until it fades in.</summary>
    private QvSprite Prop(string template, Vector3 place, Creature? on = null)
    {
        var prop = Find<QvSprite>(template) ?? new GameObject("none").AddComponent<QvSprite>();
        prop.opacityController = opacityController;
        prop.opacity = 0;
        Attach(prop, on == null ? displayContainer : on.transform, place);
        return prop;
    }

    private static T? Find<T>(string template) where T : Component
    {
        if (Templates.Load<T>(template) is { } found)
            return Instantiate(found);
        Log.Error($"A showcase asks for \"{template}\", which doesn't exist.");
        return null;
    }
}
