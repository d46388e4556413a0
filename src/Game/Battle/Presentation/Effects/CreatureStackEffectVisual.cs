namespace Hexbanner;

/// <summary>The visual of an effect, shown on the stack as long as the effect lasts.</summary>
public abstract class CreatureStackEffectVisual : Component
{
    /// <summary>Shows the visual and returns a handle to stop it.</summary>
    public abstract object StartVisualization(CreatureStack stack);

    public abstract void StopVisualization(object cookie, CreatureStack stack);

    /// <summary>Whether it is shown above the creature instead of at its feet.</summary>
    public abstract bool OnTop();
}

/// <summary>Attaches a copy of an object to the creature.</summary>
public sealed class EffectVisualFactory : CreatureStackEffectVisual
{
    public EffectVisualObject prototype;
    public bool onTop;

    /// <summary>The sound played when it appears.</summary>
    public string sound = "";

    private QvSound? _sound;

    public override bool OnTop() => onTop;

    protected override void WhenCreated() => _sound = QvSoundManager.current.RequestSound(sound);

    protected override void WhenDestroyed() => QvSoundManager.current.ReleaseSound(_sound);

    public override object StartVisualization(CreatureStack stack)
    {
        var creature = stack.creature;
        var visual = Instantiate(prototype, creature.transform);
        visual.transform.localPosition = new Vector3(0, onTop ? creature.visualHeight : 0, 0);
        visual.transform.localScale = Vector3.One;
        visual.transform.localAngle = 0;
        visual.gameObject.SetActive(true);
        visual.StartVisualization(stack);
        QvSoundManager.current.PlaySound(_sound);
        return visual;
    }

    public override void StopVisualization(object cookie, CreatureStack stack)
    {
        if (cookie is EffectVisualObject visual && visual != null)
            visual.StopVisualization(stack);
    }
}
