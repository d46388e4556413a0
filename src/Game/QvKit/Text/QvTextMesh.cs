namespace Hexbanner;

/// <summary>A label: the engine's text on the same object, with opacity, translation and fallback fonts.</summary>
public partial class QvTextMesh : Component, IQvOpacityControllable, IQvOpaque
{
    public float startOpacity = 1;
    public Material? baseMaterial;
    public QvOpacityController? opacityController;

    /// <summary>Colour tags in the text fade with the label.</summary>
    public bool richTextOpacity;

    /// <summary>The text that the template sets is a key of the catalogue.</summary>
    public bool isLocalized;

    public string? text
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public Color color
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public virtual float opacity
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public void Initialize() => throw new NotImplementedException();
    public void SetLocalizedText(string key, int wrap = 0) => throw new NotImplementedException();
    public void SetLocalizedText(string key, string value, int wrap = 0) => throw new NotImplementedException();
    public virtual void ControllerOpacityChanged(float value) => throw new NotImplementedException();
}
