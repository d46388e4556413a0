namespace Hexbanner;

/// <summary>Words that nobody says.</summary>
public partial class ChatMessageEmpty : ChatMessageBase
{
    public override bool CanReuse(string? portrait, bool left) => string.IsNullOrEmpty(portrait);

    public override void Reuse(string? newText) => SetContent(newText);

    public void Configure(string? newText) => SetContent(newText);
}
