namespace Hexbanner;

/// <summary>A title, a text and a picture: a sprite, or else the clip of a creature.</summary>
public partial class InfoPopup : Popup
{
    public string title = "";
    public string description = "";
    public QvSpriteBundle? iconSpriteBundle;
    public string iconSprite = "";
    public string creatureSwf = "";
    public string assetName = "";
    public QvSprite? image;
}
