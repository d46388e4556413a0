namespace Hexbanner;

/// <summary>A sprite next to the node that is visible while the script is on; or off, if inverted.</summary>
public class VisualScript : NodeScript
{
    /// <summary>The name of a sprite in the bundle "MapIcons".</summary>
    public string picture = "";

    public bool invertVisual;
    public QvOpacityController? visual;

    internal override void AddLook() => visual = NodeSprite.Add(this, picture, "MapIcons");

    public override void SetEnabled(bool on)
    {
        if (visual != null)
            visual.opacity = on != invertVisual ? 1 : 0;
    }
}

/// <summary>A sprite that is only visible while a player variable is true; or false, if inverted.</summary>
public sealed class FlagVisualScript : VisualScript
{
    public string flag = "";
    public bool invertFlag;

    public override bool CheckEnabled() =>
        base.CheckEnabled() && Player.current.variables.Bool(flag) != invertFlag;
}

/// <summary>A bouncing arrow for beginners, controlled by the map script.</summary>
public sealed class TutorialVisualScript : NodeScript
{
    /// <summary>The name of a sprite in the bundle "Map".</summary>
    public string picture = "";

    public QvOpacityController? visual;

    internal override void AddLook()
    {
        visual = NodeSprite.Add(this, picture, "Map");
        visual.gameObject.AddComponent<PositionPulse>(it =>
        {
            it.target = visual.transform;
            it.offset = new Vector3(0, 14, 0);
            it.period = 0.5f;
        });
    }

    public override void SetEnabled(bool on)
    {
        if (visual != null)
            visual.opacity = on ? 1 : 0;
    }
}

/// <summary>An animated effect next to the node.</summary>
public sealed class ParticleScript : NodeScript
{
    /// <summary>The name of an animation in the bundle "BattleEffects".</summary>
    public string effect = "";

    public bool invert;
    public QvOpacityController? visual;

    internal override void AddLook()
    {
        visual = NodeSprite.Add(this, effect, BattleArt.Effects);
        visual.transform.localScale *= BattleArt.EffectScale;
    }

    public override void SetEnabled(bool on)
    {
        if (visual != null)
            visual.opacity = on != invert ? 1 : 0;
    }
}

internal static class NodeSprite
{
    /// <summary>Adds a sprite next to a script's node. Returns its opacity controller.</summary>
    public static QvOpacityController Add(NodeScript script, string sprite, string bundle)
    {
        var place = Kit.Group(script.transform, "visual", script.offset.X, script.offset.Y);
        var visual = place.gameObject.AddComponent<WorldMapOpacityController>(it => it.startOpacity = 0);
        Kit.Sprite(place, sprite, 0, 0, 0, bundle);
        return visual;
    }
}
