namespace Hexbanner;

/// <summary>A number or an icon above a tile. Its own timeline animates it, and calls the methods below.</summary>
public partial class FieldTileIndicator : Component
{
    public QvTextLabel? value;

    /// <summary>Its position above the tile is free again.</summary>
    public bool isReleased { get; private set; }

    public void ReleaseAnimation() => isReleased = true;

    public void Finish() => Destroy(gameObject);
}

public enum EffectFieldTileIndicatorType { None, Damage, Defense, Speed, Initiative, DefenseMagic }

/// <summary>Shows which attribute of a stack is increased or decreased.</summary>
public sealed partial class EffectFieldTileIndicator : FieldTileIndicator
{
    public QvSprite _arrowSprite;
    public QvSprite _iconSprite;
    public Timeline? _animation;

    public void Configure(bool up, EffectFieldTileIndicatorType type, float speed)
    {
        _arrowSprite.Play(up ? "arrow_up" : "arrow_down");
        _iconSprite.Play(type switch
        {
            EffectFieldTileIndicatorType.Damage => "attr_damage",
            EffectFieldTileIndicatorType.Defense => "attr_defense",
            EffectFieldTileIndicatorType.Speed => "attr_speed",
            EffectFieldTileIndicatorType.Initiative => "attr_initiative",
            EffectFieldTileIndicatorType.DefenseMagic => "attr_defense_magic",
            _ => "",
        });
        if (_animation != null)
            _animation.speed = speed;
    }
}
