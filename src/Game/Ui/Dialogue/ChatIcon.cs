namespace Hexbanner;

/// <summary>The three dots of the duels' chat, in the colour that the server chooses.</summary>
public partial class ChatIcon : Component
{
    public QvTextMesh _infoLabel;

    public void SetLabelColor() => _infoLabel.text = $"<color=#{Player.current.cache.vars.pvpColor}>...</color>";
}
