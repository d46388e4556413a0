/*
 * Shows text without a portrait and takes over each following text that has none either, whatever
 * its side.
 */
namespace Hexbanner;

/// <summary>A message without a speaker.</summary>
public partial class ChatMessageEmpty : ChatMessageBase
{
    public override bool CanReuse(string? portrait, bool left) => string.IsNullOrEmpty(portrait);

    public override void Reuse(string? newText) => SetContent(newText);

    public void Configure(string? newText) => SetContent(newText);
}
