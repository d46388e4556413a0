namespace Hexbanner;

/// <summary>The font and material of a label, selected at its start.</summary>
public partial class QvTextMesh
{
    private const string RetinaTag = "text-retina";

    /// <summary>Used instead of the label's own font on high-density screens.</summary>
    public Font? doubleSizeFont;

    public Material? doubleSizeFontMaterial;

    /// <summary>The text is rendered with a copy of it that contains the font's texture.</summary>
    public Material? baseMaterial;

    private FontMaterial? _specialMaterialData;

    /// <summary>The label uses a font of double size, scaled down by half.</summary>
    public bool isConfiguredForRetina { get; set; }

    private void ChooseFont(TextMesh mesh)
    {
        if (QvGraphicsCore.current.platformTags.Contains(RetinaTag))
            DoubleSize(mesh);
        if (mesh.fontSize > 0 && mesh.font != null && mesh.font.name.EndsWith('+')
            && SizedFonts.Load(mesh.font.name + mesh.fontSize, this) is { } ready)
        {
            mesh.font = ready;
            mesh.fontSize = 0;
            mesh.fontStyle = FontStyle.Normal;
        }
        var font = mesh.font != null ? mesh.font : Font.standard;
        if (baseMaterial == null || mesh.sharedMaterial != font.material)
            return;
        _specialMaterialData = FontMaterial.Acquire(font, baseMaterial);
        mesh.sharedMaterial = _specialMaterialData.material;
    }

    private void DoubleSize(TextMesh mesh)
    {
        isConfiguredForRetina = true;
        mesh.characterSize /= 2;
        _textMeshSize /= 2;
        var font = mesh.font != null ? mesh.font : Font.standard;
        if (doubleSizeFont != null)
        {
            mesh.font = doubleSizeFont;
            mesh.fontSize = 2 * mesh.fontSize;
        }
        else if (mesh.fontSize == 0 && SizedFonts.DoubleOf(font.name) is { } name && SizedFonts.Load(name, this) is { } found)
            mesh.font = found;
        else
            mesh.fontSize = 2 * (mesh.fontSize > 0 ? mesh.fontSize : font.fontSize);
        if (doubleSizeFontMaterial != null)
            mesh.sharedMaterial = doubleSizeFontMaterial;
    }
}
