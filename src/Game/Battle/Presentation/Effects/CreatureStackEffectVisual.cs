namespace Hexbanner;

/// <summary>What an effect shows on its stack for as long as it lasts.</summary>
public abstract class CreatureStackEffectVisual : Component
{
    /// <summary>Starts to show it, and gives back what stops it again.</summary>
    public abstract object StartVisualization(CreatureStack stack);

    public abstract void StopVisualization(object cookie, CreatureStack stack);

    /// <summary>Shown above the creature, or else at its feet.</summary>
    public abstract bool OnTop();
}

/// <summary>Shows a copy of an object, which hangs on the creature.</summary>
public sealed class EffectVisualFactory : CreatureStackEffectVisual
{
    public EffectVisualObject prototype;
    public bool onTop;

    /// <summary>Heard when it appears.</summary>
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
