namespace Hexbanner;

/// <summary>Whatever can put an effect on a stack.</summary>
public interface ICreatureStackEffectBuilder
{
    CreatureStackEffect? CreateEffect();
    CreatureStackEffectCookie? CreateEffectCookie();
    bool CanAffect(CreatureStack? stack);
}

/// <summary>
/// The numbers of an effect, on the template of the ability, spell or field object that applies it.
/// Effects and applications only read them.
/// </summary>
public abstract class CreatureStackEffectBuilder : Component, ICreatureStackEffectBuilder
{
    public string _className = "";

    public CreatureStackEffectVisual? visualization;

    /// <summary>Names the effect in texts and in lists of immunities.</summary>
    public virtual string className => _className;

    /// <summary>The id of the family, for builders without a name of their own.</summary>
    protected internal virtual string? defaultId => null;

    /// <summary>Applications with the same id join one effect.</summary>
    protected internal virtual string? effectId => className != "" ? className : defaultId;

    protected internal virtual bool hasDescription => false;

    public virtual bool CanAffect(CreatureStack? stack) => stack != null;
    public abstract CreatureStackEffect? CreateEffect();
    public abstract CreatureStackEffectCookie? CreateEffectCookie();

    protected internal virtual CreatureStackEffectDescription? Describe() => null;
}

/// <summary>A builder whose effect players can read about: it has an icon and texts.</summary>
public abstract class DescribedEffectBuilder : CreatureStackEffectBuilder
{
    public QvSpriteBundle? iconBundle;
    public string iconSprite = "";
    public float iconScale = 0.5f;

    protected internal override bool hasDescription => iconBundle != null && iconSprite != "";

    protected internal override CreatureStackEffectDescription Describe()
    {
        var key = "Effects." + (className != "" ? className : defaultId);
        return new()
        {
            iconBundle = iconBundle,
            iconSprite = iconSprite,
            iconScale = iconScale,
            title = Localization.GetMessage(key + ".Title"),
            text = Localization.GetMessage(key + ".Description"),
        };
    }
}
