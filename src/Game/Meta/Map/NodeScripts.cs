namespace Hexbanner;

/// <summary>Shows a decoration while the script is on, or while it is off.</summary>
public class VisualScript : NodeScript
{
    public QvOpacityController? visual;
    public bool invertVisual;

    public override void SetEnabled(bool on)
    {
        if (visual != null)
            visual.opacity = on != invertVisual ? 1 : 0;
    }
}

/// <summary>Also asks a variable of the player.</summary>
public sealed class FlagVisualScript : VisualScript
{
    public string flag = "";
    public bool invertFlag;

    public override bool CheckEnabled() =>
        base.CheckEnabled() && Player.current.variables.Bool(flag) != invertFlag;
}

/// <summary>A hint for beginners, switched on and off by the story.</summary>
public sealed class TutorialVisualScript : NodeScript
{
    public QvOpacityController? visual;

    public override void SetEnabled(bool on)
    {
        if (visual != null)
            visual.opacity = on ? 1 : 0;
    }
}

public sealed class ParticleScript : NodeScript
{
    public ParticleReference? particle;
    public bool invert;

    public override void SetEnabled(bool on)
    {
        if (particle == null)
            return;
        if (on != invert)
            particle.Play();
        else
            particle.Stop();
    }
}
