namespace Hexbanner;

/// <summary>The icon of the duel chat (three dots), in a colour set by the server.</summary>
public partial class ChatIcon : Component
{
    public QvTextMesh _infoLabel;

    public void SetLabelColor() => _infoLabel.text = $"<color=#{Player.current.cache.vars.pvpColor}>...</color>";
}
