namespace Hexbanner;

/// <summary>Something that can put an effect on a stack.</summary>
public interface ICreatureStackEffectBuilder
{
    CreatureStackEffect? CreateEffect();
    CreatureStackEffectCookie? CreateEffectCookie();
    bool CanAffect(CreatureStack? stack);
}

/// <summary>
/// The parameters of an effect; a component of the template of the ability, spell or field object that applies it. Effects and
/// applications only read it.
/// </summary>
public abstract class CreatureStackEffectBuilder : Component, ICreatureStackEffectBuilder
{
    public string _className = "";

    public CreatureStackEffectVisual? visualization;

    /// <summary>The key of the effect in texts and in immunity lists.</summary>
    public virtual string className => _className;

    /// <summary>The id of the effect type, for builders without a class name.</summary>
    protected internal virtual string? defaultId => null;

    /// <summary>Applications with the same id are merged into one effect.</summary>
    protected internal virtual string? effectId => className != "" ? className : defaultId;

    protected internal virtual bool hasDescription => false;

    public virtual bool CanAffect(CreatureStack? stack) => stack != null;
    public abstract CreatureStackEffect? CreateEffect();
    public abstract CreatureStackEffectCookie? CreateEffectCookie();

    protected internal virtual CreatureStackEffectDescription? Describe() => null;
}

/// <summary>A builder whose effect is described to players, with an icon and texts.</summary>
public abstract class DescribedEffectBuilder : CreatureStackEffectBuilder
{
    public QvSpriteBundle? iconBundle;
    public string iconSprite = "";

    protected internal override bool hasDescription => iconBundle != null && iconSprite != "";

    protected internal override CreatureStackEffectDescription Describe()
    {
        var key = "Effects." + (className != "" ? className : defaultId);
        return new()
        {
            iconBundle = iconBundle,
            iconSprite = iconSprite,
            title = Localization.GetMessage(key + ".Title"),
            text = Localization.GetMessage(key + ".Description"),
        };
    }
}
