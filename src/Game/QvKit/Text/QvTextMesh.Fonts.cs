namespace Hexbanner;

/// <summary>What a label is drawn with, chosen when it starts.</summary>
public partial class QvTextMesh
{
    private const string RetinaTag = "text-retina";

    /// <summary>In place of the label's own on screens with small pixels.</summary>
    public Font? doubleSizeFont;

    public Material? doubleSizeFontMaterial;

    /// <summary>The text is drawn with a copy of it that has the letters of the font.</summary>
    public Material? baseMaterial;

    private FontMaterial? _specialMaterialData;

    /// <summary>The label has letters of twice the size, shown at half of it.</summary>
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
